/** Fixed when the app is built. */
export const settings = {
  /** Origin of the back end; empty for the page's own. */
  serverAddress: ((import.meta.env.VITE_SERVER_ADDRESS as string | undefined) ?? '').replace(/\/+$/, ''),
  version: import.meta.env.APP_VERSION as string,
}
