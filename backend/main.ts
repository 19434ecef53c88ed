/*
 * Starts the back end with settings from the environment, then logs its address.
 */
import { startBackend } from './server'

const { PORT = '5174', DATA_DIR = '.data', ORIGINS } = process.env

const { origin } = await startBackend({ port: Number(PORT), dataDir: DATA_DIR, origins: ORIGINS?.split(',') })

console.log(`The development back end runs at ${origin}.`)
