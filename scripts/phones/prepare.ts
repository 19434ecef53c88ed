// `npm run phones -- <environment>`: builds the page for that environment and puts it into both projects.
import { execSync } from 'node:child_process'
import { copyFileSync, existsSync, rmSync, writeFileSync } from 'node:fs'
import manifest from '../../package.json' with { type: 'json' }
import { buildNumber } from '../build-number'

/**
 * Each name is also a folder under `environments` and, except for production, the ending of the
 * Android application id.
 */
const ENVIRONMENTS = ['development', 'test', 'integration', 'acceptance', 'preproduction', 'production']
const SERVICE_FILES = { 'google-services.json': 'android/app', 'GoogleService-Info.plist': 'ios/App/App' }

function refuse(reason: string): never {
  console.error(reason)
  process.exit(1)
}

const environment = process.argv[2] ?? ''
if (!ENVIRONMENTS.includes(environment)) refuse(`Name an environment: ${ENVIRONMENTS.join(', ')}.`)

const folder = `environments/${environment}`
// Variables that are already set win over those in the file, so an address given on the command
// line stays.
if (existsSync(`${folder}/.env`)) process.loadEnvFile(`${folder}/.env`)
if (!/^https:\/\/[^/]/.test(process.env.VITE_SERVER_ADDRESS ?? '')) {
  refuse(`Set VITE_SERVER_ADDRESS, here or in ${folder}/.env, to the server's https address.`)
}

const serviceFiles = Object.keys(SERVICE_FILES).map((name) => `${folder}/${name}`)
// One of the two files is enough for production; the other environments only get the warnings
// below.
if (environment === 'production' && !serviceFiles.some((file) => existsSync(file))) {
  refuse(`There is neither ${serviceFiles.join(' nor ')}: the app would never get an alert.`)
}

for (const [name, project] of Object.entries(SERVICE_FILES)) {
  // Removed first, or the file of an environment prepared earlier would stay in the project when
  // this one has none.
  rmSync(`${project}/${name}`, { force: true })
  if (existsSync(`${folder}/${name}`)) copyFileSync(`${folder}/${name}`, `${project}/${name}`)
  else console.warn(`There is no ${folder}/${name}: ${project} is built without push and analytics.`)
}
writeFileSync('android/app/application-id-suffix', environment === 'production' ? '' : `.${environment}`)

writeFileSync(
  'ios/version.xcconfig',
  `MARKETING_VERSION = ${manifest.version}\nCURRENT_PROJECT_VERSION = ${buildNumber}\n`,
)

// Comes last, as the sync must find the files written above. A failure of either command throws
// and ends the script.
execSync('vite build --mode phones && cap sync', { stdio: 'inherit' })
