/*
 * Pins the whole text that ParseOptions writes, order included: common options first, then
 * Android's, then those for iOS. An empty text keeps its name, as in "closebuttoncaption=".
 */
import { expect, test } from 'vitest'
import { BrowserOptions, ParseOptions } from './browser-options'

test('options are written as one flat text', () => {
  const options = BrowserOptions()
  // A changed default shows that nested values reach the text.
  options.Android.Zoom = false
  expect(ParseOptions(options)).toBe(
    'location=yes,clearcache=yes,clearsessioncache=yes,mediaPlaybackRequiresUserAction=no,' +
      'zoom=no,hardwareback=yes,shouldPauseOnSuspend=yes,' +
      'closebuttoncaption=,disallowoverscroll=,toolbar=yes,enableViewportScale=no,allowInlineMediaPlayback=no,' +
      'keyboardDisplayRequiresUserAction=yes,suppressesIncrementalRendering=no,presentationstyle=fullscreen,' +
      'transitionstyle=coververtical,toolbarposition=bottom,BarsCollapsing=no,ReadersMode=no',
  )
})
