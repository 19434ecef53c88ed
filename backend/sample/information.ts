/*
 * Supplies the sample content of the information pages, their links and the newsletter's consent
 * text, in Portuguese. article completes an item from the few values given, and informationPages
 * lists six such items. Pages and links are built anew at each call, because some of their
 * addresses begin with the origin passed in.
 */
import { InformationItemFormatType, InformationItemType, LinkType } from '@/betting/model/information-item-type'
import type { InformationItemLink } from '@/betting/model/information-items'
import { InformationItem } from '../model/information'
import { LastUpdatedOn } from './last-change'

/**
 * Twelve of these, alike but for the number, make up the long regulation page.
 */
const rule = (number: number) => `<h2>Artigo ${number}.º</h2>
<p>As apostas são aceites até ao fecho da venda de cada evento. Depois desse momento, o bilhete já não pode ser registado.</p>
<p>Se um evento for adiado por mais de 48 horas, os seus prognósticos contam com a cota 1,00.</p>`

/** An item with its text. */
export type Article = InformationItem & { Richtext: string; HasLinks: boolean }

/**
 * The given values win over the usual ones, which is how the privacy policy changes its format
 * from a page to an address.
 */
export function article(Id: number, InformationItemTypeId: string, values: Partial<Article>): Article {
  const { Richtext = '', HasLinks = false } = values
  const usual = { Id, InformationItemTypeId, FormatTypeId: InformationItemFormatType.page, LastUpdatedOn }
  // Richtext and HasLinks are not fields of InformationItem, so they are set after the record is
  // built. That also puts in their defaults when values leaves them out.
  return { ...InformationItem({ ...usual, ...values }), Richtext, HasLinks }
}

/** The one page of each type that has one. */
export function informationPages(origin: string): Article[] {
  // The first article must keep id 1, because informationLinks ties its links to that item. The
  // privacy policy and the cookies page pass no title, so theirs is whatever InformationItem fills
  // in.
  return [
    article(1, InformationItemType.responsibleGame, {
      Title: 'Jogue com moderação',
      HasLinks: true,
      Richtext: `<p>Apostar deve ser um divertimento. Defina um limite antes de começar e respeite-o.</p>
<h2>Cinco conselhos</h2>
<ol>
  <li>Aposte apenas o dinheiro que pode perder.</li>
  <li>Não tente recuperar o que perdeu com novas apostas.</li>
  <li>Faça pausas e mantenha outros interesses.</li>
  <li>Não aposte quando está cansado, triste ou sob o efeito de álcool.</li>
  <li>Fale com alguém de confiança se sentir que está a perder o controlo.</li>
</ol>
<p><strong>É proibido apostar a menores de 18 anos.</strong></p>`,
    }),
    article(2, InformationItemType.contacts, {
      Title: 'Fale connosco',
      Richtext: `<p>A nossa equipa responde todos os dias, das 9:00 às 22:00.</p>
<table>
  <tr><th>Telefone</th><td><a href="tel:+351000000000">+351 000 000 000</a></td></tr>
  <tr><th>E-mail</th><td><a href="mailto:apoio@example.org">apoio@example.org</a></td></tr>
  <tr><th>Morada</th><td>Rua das Amendoeiras, 12, 1000-000 Lisboa</td></tr>
</table>`,
    }),
    article(3, InformationItemType.privacyPolicy, {
      FormatTypeId: InformationItemFormatType.uRL,
      URL: `${origin}/sample/privacy`,
      Richtext: PRIVACY_POLICY,
    }),
    article(4, InformationItemType.dataProtection, {
      Title: 'Como tratamos os seus dados',
      Richtext: `<p>O seu endereço de e-mail serve apenas para o envio da newsletter.</p>
<h2>Os seus direitos</h2>
<ul>
  <li>Pode consultar, corrigir ou apagar os seus dados.</li>
  <li>Pode cancelar a subscrição em qualquer altura, na ligação que acompanha cada newsletter.</li>
</ul>
<h2>Conservação</h2>
<p>Guardamos o endereço enquanto a subscrição estiver ativa e apagamo-lo 30 dias depois do cancelamento.</p>`,
    }),
    article(5, InformationItemType.regulation, {
      Title: 'Regras das apostas',
      // It claims links and has none, on purpose.
      HasLinks: true,
      Richtext: Array.from({ length: 12 }, (_, index) => rule(index + 1)).join('\n'),
    }),
    article(6, InformationItemType.cookies, { Richtext: '<p>A aplicação não utiliza cookies de publicidade.</p>' }),
  ]
}

/**
 * informationPages reads this from further up, which works because its body runs only when called.
 * A call while this module is still loading would throw, as a const cannot be read before its own
 * line has run.
 */
export const PRIVACY_POLICY = `<p>Recolhemos apenas os dados de que a aplicação precisa para funcionar: as equipas favoritas, os alertas que subscreve e a identificação do telemóvel que os recebe.</p>
<p>Os bilhetes simulados ficam guardados no seu telemóvel.</p>`

/**
 * Two of the addresses lead to pages that samplePage answers, so the names after /sample/ must
 * match the cases there.
 */
export function informationLinks(origin: string): InformationItemLink[] {
  // Ids are given by position, from 1, so a link inserted in the middle renumbers those after it.
  return [
    { LinkTitle: 'Sinais de alerta', URL: 'https://example.org/', LinkTypeId: LinkType.video },
    {
      LinkTitle: 'Teste: como está a minha relação com o jogo?',
      URL: `${origin}/sample/test`,
      LinkTypeId: LinkType.other,
    },
    { LinkTitle: 'Guia para familiares', URL: `${origin}/sample/guia.pdf`, LinkTypeId: LinkType.other },
  ].map((link, index) => ({ Id: index + 1, InformationItemId: 1, ...link }))
}

/**
 * Contains markup, so it has to be shown as HTML and not as plain text.
 */
export const NEWSLETTER_CONSENT =
  '<p>Autorizo o <strong>tratamento dos meus dados pessoais</strong> para o envio da newsletter.</p>'

/**
 * It uses a domain that is reserved for examples.
 */
export const SAMPLE_SUBSCRIBER = 'ja.subscrito@example.org'
