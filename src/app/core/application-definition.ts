/** Who the app is, for those who deploy and watch it. No page loads this. */
export const appDefinition = {
  environmentKey: '08d3e34d-3613-4f38-9c5e-16b45a2be782',
  environmentName: 'PRD-B',
  applicationKey: 'efca4009-271d-4a52-b14f-cbea4f116f74',
  applicationName: 'Kestrin',
  userProviderName: 'Users',
  debugEnabled: false,
  homeModuleName: 'Kestrin',
  homeModuleKey: 'fe08fd50-2332-4758-897b-f9c1026b9a90',
  homeModuleControllerName: 'Kestrin.controller',
  homeModuleLanguageResourcesName: 'Kestrin.languageResources',
  defaultTransition: 'SlideFromRight',
  /** Without texts of its own, the error page shows the usual ones. */
  errorPageConfig: {
    showExceptionStack: false,
    messages: {
      defaultMessage: null,
      screenNotFound: null,
      noDefaultScreen: null,
      appOffline: null,
      incompatibleProducer: null,
    },
    extraMessage: null,
    reloadLabel: null,
  },
  isWeb: false,
  personalArea: null,
  showWatermark: false,
} as const
