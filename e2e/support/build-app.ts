/*
 * Builds the app, passes its folder on in APP_BUILD and returns its removal.
 */
import { buildSimulated } from '../../scripts/simulated-build'

export default async function buildApp() {
  const { folder, remove } = await buildSimulated()
  process.env.APP_BUILD = folder
  return remove
}
