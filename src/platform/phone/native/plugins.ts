import type { FirebaseAnalyticsPlugin } from '@capacitor-firebase/analytics'
import type { FirebaseMessagingPlugin } from '@capacitor-firebase/messaging'
import { Capacitor, registerPlugin } from '@capacitor/core'
import type { TextZoomPlugin } from '@capacitor/text-zoom'
import type { SqlitePlugin } from '@/platform/database/native-driver'

export const platform = Capacitor.getPlatform()
export const isAndroid = platform === 'android'

// Registered by name: the packages' own entries would bring versions for other platforms, and Firebase's web SDK.
export const Sqlite = registerPlugin<SqlitePlugin>('CapacitorSQLite')
export const FirebaseMessaging = registerPlugin<FirebaseMessagingPlugin>('FirebaseMessaging')
export const FirebaseAnalytics = registerPlugin<FirebaseAnalyticsPlugin>('FirebaseAnalytics')
export const TextZoom = registerPlugin<TextZoomPlugin>('TextZoom')

/** Our own: `KestrinPlugin.java` and `KestrinPlugin.swift`. */
export const Kestrin = registerPlugin<{
  isFirebaseConfigured(): Promise<{ value: boolean }>
  /** Android only. */
  arePlayServicesAvailable(): Promise<{ value: boolean }>
  /** Android only. Rejects when no app shows PDFs. */
  openDocument(document: { url: string }): Promise<void>
}>('Kestrin')
