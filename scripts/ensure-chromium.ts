import { spawnSync } from 'node:child_process'
import { findChromium } from './chromium'

const installers = [
  'playwright install chromium --no-shell',
  'apt-get update -qq && apt-get install -y -qq chromium',
  'sudo -n apt-get update -qq && sudo -n apt-get install -y -qq chromium',
]

for (const command of installers) {
  if (findChromium()) break
  console.log(`No Chromium yet, trying: ${command}`)
  spawnSync(command, { shell: true, stdio: 'inherit', timeout: 600_000 })
}

if (!findChromium()) {
  console.error('The tests need a Chromium. Install one, or set CHROMIUM to its file.')
  process.exit(1)
}
