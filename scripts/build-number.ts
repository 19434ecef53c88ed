import manifest from '../package.json' with { type: 'json' }

/** The same number as `versionCode` in `android/app/build.gradle`. */
export const buildNumber = manifest.version.split('.').reduce((number, part) => number * 100 + Number(part), 0)
