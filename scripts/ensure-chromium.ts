/*
 * Tries one installer after another until a Chromium is found, and fails the process if none
 * brought one.
 */
import { spawnSync } from 'node:child_process'
import { findChromium } from './chromium'

/**
 * With `-n` sudo fails instead of waiting for a password.
 */
const sudo = process.getuid?.() === 0 ? '' : 'sudo -n '
const apt = (name: string) => `${sudo}apt-get update -qq && ${sudo}apt-get install -y -qq ${name}`

const installers = ['playwright install chromium --no-shell', apt('chromium-headless-shell'), apt('chromium')]

for (const command of installers) {
  if (findChromium()) break
  console.log(`No Chromium yet, trying: ${command}`)
  // The exit status is not looked at: the next search decides whether it worked.
  spawnSync(command, { shell: true, stdio: 'inherit', timeout: 600_000 })
}

if (!findChromium()) {
  console.error('The tests need a Chromium. Install one, or set CHROMIUM to its file.')
  process.exit(1)
}
