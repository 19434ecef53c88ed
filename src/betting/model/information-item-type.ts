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

const labels: Partial<Record<string, string>> = {
  [InformationItemType.fAQs]: 'Perguntas frequentes',
  [InformationItemType.glossary]: 'Glossário',
  [InformationItemType.dataProtection]: 'Tratamento de dados pessoais',
  [InformationItemType.autoExclusion]: 'Autoexclusão',
  [InformationItemType.responsibleGame]: 'Jogo responsável',
  [InformationItemType.regulation]: 'Regulamento',
  [InformationItemType.privacyPolicy]: 'Política de privacidade',
  [InformationItemType.contacts]: 'Contactos',
  [InformationItemType.emailsHeader]: 'Cabeçalho dos e-mails',
  [InformationItemType.dataUsagePolicy]: 'Utilização de dados',
  [InformationItemType.welcomeEmail]: 'E-mail de boas-vindas',
  [InformationItemType.cookies]: 'Cookies',
}

export function informationItemTypeLabel(typeId: string): string {
  return labels[typeId] ?? ''
}

export const InformationItemAvaliabilityType = { all: 'all', web: 'web', mobile: 'mobile' } as const

export const InformationItemFormatType = { page: 'page', uRL: 'url' } as const

/** A video is shown in a frame, any other link opens in the in-app browser. */
export const LinkType = { video: 1, other: 2 } as const
