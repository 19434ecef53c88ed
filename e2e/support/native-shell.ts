/*
 * Lets a page run as if inside the Android or iOS app, with Capacitor's real bridge script in the
 * page and the plugins answered from Node. A call travels from the bridge through the platform's
 * port to `toShell`, is logged and answered by `perform`, and goes back through
 * `Capacitor.fromNative` under its callback id. The log and the answers live outside the page, so
 * they outlast a reload, and the returned functions read and change them. `putIntoShell` has to
 * finish before the page opens the app, since its script runs only in documents loaded afterwards.
 */
import type { Page } from '@playwright/test'
import { readFileSync } from 'node:fs'
import { sqlitePlugin } from '@/platform/database/testing/sqlite-plugin'

export type Platform = 'android' | 'ios'

type Options = Record<string, unknown>
/**
 * May also return a promise or throw: `perform` waits for the one and turns the other into a
 * refusal.
 */
type Answer = (options: Options) => unknown

interface Call {
  callbackId: string
  pluginId: string
  methodName: string
  options: Options
}

const nothing = () => undefined

/**
 * `port` is source text that is run behind `window.`. Android's bridge posts a string and the iOS
 * one an object, which is stringified here so that `perform` can parse both alike. What `lacks`
 * names is left out of the plugin headers.
 */
const SHELLS = {
  android: {
    bridge: 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js',
    port: 'androidBridge = { postMessage: (message) => void toShell(message) }',
    safeArea: { top: 24, bottom: 16 },
    lacks: ['Keyboard.setAccessoryBarVisible'],
  },
  ios: {
    bridge: 'node_modules/@capacitor/ios/Capacitor/Capacitor/assets/native-bridge.js',
    port: 'webkit = { messageHandlers: { bridge: { postMessage: (call) => void toShell(JSON.stringify(call)) } } }',
    safeArea: { top: 59, bottom: 34 },
    lacks: [
      'App.exitApp',
      'App.minimizeApp',
      'FirebaseMessaging.createChannel',
      'Kestrin.arePlayServicesAvailable',
      'Kestrin.openDocument',
      'TextZoom.set',
    ],
  },
}

/** The methods that the app may call, with what a phone answers. Any other is refused, as by the shell. */
const CANNED: Record<string, Record<string, Answer>> = {
  App: { exitApp: nothing, minimizeApp: nothing },
  AppLauncher: { openUrl: () => ({ completed: true }) },
  Browser: { open: nothing },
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
    subscribeToTopic: nothing,
    unsubscribeFromTopic: nothing,
  },
  Kestrin: {
    isFirebaseConfigured: () => ({ value: true }),
    arePlayServicesAvailable: () => ({ value: true }),
    openDocument: nothing,
  },
  Keyboard: { setAccessoryBarVisible: nothing },
  Network: { getStatus: () => ({ connected: true, connectionType: 'wifi' }) },
  ScreenOrientation: { lock: nothing, unlock: nothing },
  Share: { share: () => ({ activityType: '' }) },
  SplashScreen: { hide: nothing },
  SystemBars: { setStyle: nothing },
  TextZoom: { getPreferred: () => ({ value: 1 }), set: nothing },
}

/** Stands in for the app around the page: Capacitor's own bridge, and a database that outlives a reload. */
export async function putIntoShell(page: Page, platform: Platform) {
  const { bridge, port, safeArea, lacks } = SHELLS[platform]
  const plugins = { ...CANNED, CapacitorSQLite: await sqlitePlugin(platform) } as unknown as typeof CANNED
  // Keyed like "Dialog.confirm". Filled by the returned `answers`, and asked before the canned
  // ones.
  const answers = new Map<string, Answer>()
  const calls: Call[] = []
  // Tells Capacitor which methods exist natively. Those with `rtype: 'promise'` give the app a
  // promise, which `reply` settles; the two listener methods work with a callback instead.
  const PluginHeaders = Object.entries(plugins).map(([plugin, methods]) => ({
    name: plugin,
    methods: [
      { name: 'addListener' },
      { name: 'removeListener' },
      ...Object.keys(methods)
        .filter((name) => !lacks.includes(`${plugin}.${name}`))
        .map((name) => ({ name, rtype: 'promise' })),
    ],
  }))

  const reply = ({ callbackId }: Call, result: object) =>
    page.evaluate(`Capacitor.fromNative(${JSON.stringify({ callbackId, ...result })})`)

  async function perform(call: Call) {
    const { callbackId, pluginId, methodName, options } = call
    // Logged before the early return below, because `sends` finds its listeners in this log.
    calls.push(call)
    // Events answer a listener, and "-1" says that nobody waits.
    if (methodName === 'addListener' || callbackId === '-1') return
    const answer = answers.get(`${pluginId}.${methodName}`) ?? plugins[pluginId]?.[methodName]
    // The async wrapper makes a plain value, a promise and a throw look alike. An answer that
    // throws `new Error('x')` reaches the app as `success: false` with the message "x".
    const result = await (async () => answer?.(options))().then(
      (data) => ({ success: true, data }),
      ({ message }: Error) => ({ success: false, error: { message } }),
    )
    // The page may have been reloaded meanwhile.
    await reply(call, result).catch(nothing)
  }

  await page.exposeFunction('toShell', (message: string) => perform(JSON.parse(message) as Call))
  // The order matters: the bridge script looks for the port and the headers when it runs, so both
  // must be on `window` before it.
  await page.addInitScript(`
    window.${port}
    window.Capacitor = { Plugins: {}, PluginHeaders: ${JSON.stringify(PluginHeaders)} };
    ${readFileSync(bridge, 'utf8')}`)
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setSafeAreaInsetsOverride', { insets: safeArea })

  const callsOf = (name: string) => calls.filter(({ pluginId, methodName }) => `${pluginId}.${methodName}` === name)

  return {
    /** What a method, such as "Dialog.confirm", answers from now on. */
    answers: (name: string, answer: Answer) => void answers.set(name, answer),

    /** The options of each call of a method, such as "Share.share". */
    optionsOf: (name: string) => callsOf(name).map(({ options }) => options),

    async sends(plugin: string, event: string, data: object) {
      // The last match, since after a reload the earlier listeners in the log belong to a page
      // that is gone.
      const listener = callsOf(`${plugin}.addListener`).findLast(({ options }) => options.eventName === event)
      if (!listener) throw new Error(`Nobody listens to ${event} of ${plugin}`)
      // Uses the listener's own callback id, which can be answered again and again, unlike a
      // promise.
      await reply(listener, { success: true, data })
    },
  }
}
