/*
 * Starts the app from its sources, on port 5173 with data in `.data` unless PORT or DATA_DIR say
 * otherwise.
 */
import { serveSources } from './serve'

const { origin } = await serveSources(Number(process.env.PORT ?? 5173), { dataDir: process.env.DATA_DIR ?? '.data' })

console.log(`Kestrin runs at ${origin}/Kestrin/ with the development back end and the simulated phone.`)
