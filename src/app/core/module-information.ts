/*
 * Gathers the screens, the local tables and the app's definition into one constant, built while
 * the module loads. The bare import of `./all-tables` has to stay: it makes the tables declare
 * themselves before `declaredTables` is read, and without it the list could come out short.
 */
import { declaredTables } from '@/platform/database/table'
import { addressOf, screens, type ScreenName } from './addresses'
import './all-tables'
import { appDefinition } from './application-definition'
import { MenuItem } from './menu-item'

const names = Object.keys(screens) as ScreenName[]
/**
 * A screen `A` in the flow `F` becomes `F.A`.
 */
const fullName = (name: ScreenName) => `${screens[name].flow}.${name}`

/** What every build says of itself, whatever its files. No page loads this: `scripts/module-information.ts` does. */
export const moduleInformation = {
  addresses: {
    startPage: ['/Kestrin', '/Kestrin/', ...names.map((name) => addressOf(name))],
    errorPage: '/error.html',
  },
  data: {
    hasTracingEnabled: false,
    applicationDefaultTimeout: 0,
    localTables: declaredTables.map(({ name }) => name),
    modules: {
      [appDefinition.homeModuleKey]: {
        name: appDefinition.homeModuleName,
        owner: appDefinition.applicationKey,
        homeScreen: fullName('DefaultHome'),
        splashScreen: fullName('Splash'),
        screens: names.map((name) => ({ addressName: name, fullName: fullName(name) })),
        catalogues: { MenuItem },
      },
    },
  },
}
