/*
 * Gives the Portuguese label of an information item type from a table keyed by type id. A type
 * without an entry is no error: its label is empty.
 */
import { InformationItemType } from '@/betting/model/information-item-type'

/**
 * Partial makes each lookup a string or undefined, so the compiler sees that an id may be missing
 * and the fallback below is needed.
 */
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
