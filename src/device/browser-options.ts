/*
 * Holds the options for showing a web page and writes them as one text of name and value pairs.
 * Calling BrowserOptions() gives a record filled with defaults, which a caller may change before
 * ParseOptions flattens it.
 */
import { Bool, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

/** Where a page is shown: the app's own web view, the phone's browser app, the system's view over the app. */
export const Target = { Blank: '_blank', System: '_system', Self: '_self' } as const
export type Target = (typeof Target)[keyof typeof Target]

/**
 * For switches that start as yes; the plain Bool fields start as no.
 */
const On = Bool.withDefault(true)

export const BrowserOptions = record({
  Location: On,
  Clearcache: On,
  Clearsessioncache: On,
  MediaPlaybackRequiresUserAction: Bool,
  Android: record({ Zoom: On, Hardwareback: On, ShouldPauseOnSuspend: On }),
  Ios: record({
    Closebuttoncaption: Text,
    Disallowoverscroll: Text,
    Toolbar: On,
    EnableViewportScale: Bool,
    AllowInlineMediaPlayback: Bool,
    KeyboardDisplayRequiresUserAction: On,
    SuppressesIncrementalRendering: Bool,
    Presentationstyle: Text.withDefault('fullscreen'),
    Transitionstyle: Text.withDefault('coververtical'),
    Toolbarposition: Text.withDefault('bottom'),
    BarsCollapsing: Bool,
    ReadersMode: Bool,
  }),
})
export type BrowserOptions = RecordOf<typeof BrowserOptions>

/**
 * These keep their capital in the text. Other names get a small first letter: ShouldPauseOnSuspend
 * becomes shouldPauseOnSuspend.
 */
const CAPITALISED = ['BarsCollapsing', 'ReadersMode']

const optionName = (field: string) =>
  CAPITALISED.includes(field) ? field : field.charAt(0).toLowerCase() + field.slice(1)
const optionValue = (value: string | boolean) => (typeof value === 'string' ? value : value ? 'yes' : 'no')

/** "location=yes,clearcache=yes,…" */
export function ParseOptions({ Android, Ios, ...common } = BrowserOptions()): string {
  // The groups merge into one object, so a field name must not occur in two of them: the later
  // value would replace the earlier.
  return Object.entries({ ...common, ...Android, ...Ios })
    .map(([field, value]) => `${optionName(field)}=${optionValue(value)}`)
    .join(',')
}
