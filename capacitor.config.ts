import type { CapacitorConfig } from '@capacitor/cli'
import { existsSync } from 'node:fs'

const webDir = 'dist/phones'

// Without it `cap run` would install the page that was copied last.
if (!existsSync(webDir)) {
  console.error('There is no build for phones. Run `npm run phones -- <environment>` first.')
  process.exit(1)
}

const config: CapacitorConfig = {
  appId: 'pt.kestrin.app',
  appName: 'Kestrin',
  webDir,
  // Never "production": the bridge logs every call with its values, push tokens and hardware ids among them.
  loggingBehavior: 'debug',
  android: { minWebViewVersion: 111 },
  // For an older web view, and on both phones for a page that fails to load.
  server: { errorPath: 'old-web-view.html' },
  ios: { allowsLinkPreview: false },
  plugins: {
    CapacitorSQLite: { androidIsEncryption: false, iosIsEncryption: false },
    // The open app shows a message itself.
    FirebaseMessaging: { presentationOptions: [] },
    // At the longest: the first page hides it.
    SplashScreen: { launchShowDuration: 5000, launchFadeOutDuration: 0 },
    SystemBars: { style: 'DARK', insetsHandling: 'native', initialViewportFitValueHint: 'cover' },
  },
  experimental: {
    ios: {
      spm: {
        swiftToolsVersion: '6.1',
        packageTraits: { '@capacitor-firebase/analytics': ['AnalyticsWithoutAdIdSupport'] },
        // Their folders' names collide with packages that Firebase depends on.
        packageOptions: {
          '@capacitor-firebase/analytics': { symlink: true },
          '@capacitor-firebase/messaging': { symlink: true },
        },
      },
    },
  },
}

export default config
