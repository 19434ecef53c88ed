export const InformationItemType = {
  fAQs: 'FAQ',
  glossary: 'glossary',
  dataProtection: 'dataprotection',
  autoExclusion: 'AutoExclusion',
  responsibleGame: 'ResponsibleGame',
  regulation: 'regulation',
  privacyPolicy: 'PrivacyPolicy',
  contacts: 'contacts',
  emailsHeader: 'emailsheader',
  dataUsagePolicy: 'datausagepolicy',
  welcomeEmail: 'welcomeemail',
  cookies: 'cookies',
} as const

export const InformationItemAvaliabilityType = { all: 'all', web: 'web', mobile: 'mobile' } as const

export const InformationItemFormatType = { page: 'page', uRL: 'url' } as const

/** A video is shown in a frame, any other link opens in the in-app browser. */
export const LinkType = { video: 1, other: 2 } as const
