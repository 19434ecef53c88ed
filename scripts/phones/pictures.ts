// Icons and launch pictures of both projects. `cap sync` runs this first, once for each.
import { mkdirSync } from 'node:fs'
import { dirname } from 'node:path'
import { appIcon, kestrel, logo, placed, PRIMARY, THEME, wing } from '../assets/brand-pictures'
import { raster, svg } from '../assets/svg'

const ANDROID = 'android/app/src/main/res'
const IOS = 'ios/App/App/Assets.xcassets'

/** The white kestrel in the middle of a square, over that share of its side. */
function mark(side: number, share: number, ground = '') {
  const place = `translate(${side / 2} ${side / 2}) scale(${(side * share) / 58}) translate(-33.5 -32)`
  return raster(svg(side, side, ground + placed(place, '#fff', kestrel)))
}

const splash = svg(
  780,
  1688,
  `<rect width="780" height="1688" fill="${THEME}"/>` +
    placed('translate(-855 1108) scale(27 13)', PRIMARY, wing) +
    placed('translate(145 505) scale(1.2)', '#fff', logo),
)

const pictures = {
  // Launchers and the splash may cut away all but a circle of about 60 %.
  android: {
    [`${ANDROID}/drawable-xxxhdpi/launcher_mark.png`]: mark(432, 0.42),
    [`${ANDROID}/drawable-xxxhdpi/splash_mark.png`]: mark(1152, 0.42),
    [`${ANDROID}/drawable-xxxhdpi/notification_mark.png`]: mark(96, 0.85),
    [`${ANDROID}/mipmap-xxxhdpi/ic_launcher.png`]: mark(192, 0.56, `<circle cx="96" cy="96" r="88" fill="${THEME}"/>`),
  },
  ios: {
    // The App Store refuses an icon with an alpha channel.
    [`${IOS}/AppIcon.appiconset/icon.png`]: raster(appIcon).removeAlpha(),
    [`${IOS}/Splash.imageset/splash.png`]: raster(splash, 1.5),
  },
}

const platform = process.env.CAPACITOR_PLATFORM_NAME
if (platform === 'android' || platform === 'ios') {
  for (const [file, picture] of Object.entries(pictures[platform])) {
    mkdirSync(dirname(file), { recursive: true })
    await picture.toFile(file)
  }
}
