import type { Page } from '@playwright/test'
import { readFileSync } from 'node:fs'
import { sqlitePlugin } from '@/platform/database/testing/sqlite-plugin'

const BRIDGE = 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js'
const SAFE_AREA = { top: 24, bottom: 16 }

type Options = Record<string, unknown>

interface Call {
  callbackId: string
  pluginId: string
  methodName: string
  options: Options
}

const nothing = () => undefined

/** The methods that the app may call, with what a phone answers. Any other is refused, as by the shell. */
const CANNED: Record<string, Record<string, (options: Options) => unknown>> = {
  App: { exitApp: nothing, minimizeApp: nothing },
  Device: { getId: () => ({ identifier: 'a1b2c3d4e5f60718' }) },
  Dialog: { alert: nothing, confirm: () => ({ value: true }) },
  Filesystem: {
    writeFile: ({ path }) => ({ uri: `file:///data/files/${String(path)}` }),
    copy: ({ to }) => ({ uri: `file:///data/cache/${String(to)}` }),
    deleteFile: nothing,
    mkdir: nothing,
    rmdir: nothing,
  },
  FirebaseAnalytics: { setEnabled: nothing, setCurrentScreen: nothing, logEvent: nothing },
  FirebaseMessaging: {
    getToken: () => ({ token: 'token-of-the-shell' }),
    createChannel: nothing,
    requestPermissions: () => ({ receive: 'granted' }),
  },
  Kestrin: { isFirebaseConfigured: () => ({ value: true }), arePlayServicesAvailable: () => ({ value: true }) },
  Keyboard: {},
  Network: { getStatus: () => ({ connected: true, connectionType: 'wifi' }) },
  ScreenOrientation: { lock: nothing, unlock: nothing },
  Share: { share: () => ({ activityType: '' }) },
  SplashScreen: { hide: nothing },
  SystemBars: { setStyle: nothing },
}

/** Stands in for the Android app around the page: Capacitor's own bridge, and a database that outlives a reload. */
export async function putIntoShell(page: Page) {
  const plugins = { ...CANNED, CapacitorSQLite: await sqlitePlugin('android') } as unknown as typeof CANNED
  const calls: Call[] = []
  const PluginHeaders = Object.entries(plugins).map(([name, methods]) => ({
    name,
    methods: [{ name: 'addListener' }, ...Object.keys(methods).map((name) => ({ name, rtype: 'promise' }))],
  }))

  const reply = ({ callbackId }: Call, result: object) =>
    page.evaluate(`Capacitor.fromNative(${JSON.stringify({ callbackId, ...result })})`)

  async function perform(call: Call) {
    calls.push(call)
    if (call.methodName === 'addListener') return
    const result = await (async () => plugins[call.pluginId]?.[call.methodName]?.(call.options))().then(
      (data) => ({ success: true, data }),
      ({ message }: Error) => ({ success: false, error: { message } }),
    )
    // The page may have been reloaded meanwhile.
    await reply(call, result).catch(nothing)
  }

  await page.exposeFunction('toShell', (message: string) => perform(JSON.parse(message) as Call))
  await page.addInitScript(`
    window.androidBridge = { postMessage: (message) => void toShell(message) }
    window.Capacitor = { Plugins: {}, PluginHeaders: ${JSON.stringify(PluginHeaders)} };
    ${readFileSync(BRIDGE, 'utf8')}`)
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setSafeAreaInsetsOverride', { insets: SAFE_AREA })

  const callsOf = (name: string) => calls.filter(({ pluginId, methodName }) => `${pluginId}.${methodName}` === name)

  return {
    /** The options of each call of a method, such as "Share.share". */
    optionsOf: (name: string) => callsOf(name).map(({ options }) => options),

    async sends(plugin: string, event: string, data: object) {
      const listener = callsOf(`${plugin}.addListener`).findLast(({ options }) => options.eventName === event)
      if (!listener) throw new Error(`Nobody listens to ${event} of ${plugin}`)
      await reply(listener, { success: true, data })
    },
  }
}
