import type { CapacitorConfig } from '@capacitor/cli'

const config: CapacitorConfig = {
  appId: 'pt.kestrin.app',
  appName: 'Kestrin',
  webDir: 'dist',
  // The bridge would log every call with its values, push tokens and hardware ids among them.
  loggingBehavior: 'none',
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
