/*
 * Turns one list of texts into two exports: the articles and the keyword tags that point to them.
 * Nothing but the position of a text links the two, because both count their ids from the same
 * first id. An entry put in the middle therefore shifts the ids of all that follow, in both
 * exports alike.
 */
import { InformationItemType } from '@/betting/model/information-item-type'
import type { InformationItemTag } from '../model/information'
import { article } from './information'

/**
 * The answer is HTML, put between paragraph tags without escaping, so a link may stand in it, but
 * a bare "<" or "&" has to be escaped here.
 */
type Text = [question: string, keywords: string[], answer: string]

const texts: Text[] = [
  [
    'O que é um bilhete simulado?',
    ['aposta', 'bilhete', 'simulador'],
    'É uma aposta preparada no telemóvel. Só fica registada quando apresenta o QR Code ou o bilhete em papel num ponto de venda.',
  ],
  ['Como gero um QR Code?', ['QR', 'código'], 'Abra o simulador, escolha o bilhete e toque em "Gerar QR Code".'],
  ['Até quando é válido o QR Code?', ['QR', 'validade', 'prazo'], 'Até fechar a venda do primeiro evento do bilhete.'],
  [
    'As cotas podem mudar depois de gerar o QR Code?',
    ['aposta', 'cota', 'odd'],
    'Sim. Contam as cotas do momento em que a aposta é registada.',
  ],
  ['Quantos prognósticos pode ter um bilhete?', ['limite', 'prognóstico'], 'Até 8 prognósticos ativos.'],
  [
    'Qual é a diferença entre simples, combinada e múltipla?',
    ['aposta', 'simples', 'combinada', 'múltipla'],
    'Na simples, cada prognóstico é uma aposta. Na combinada, têm de acertar todos. Na múltipla, basta acertar em parte deles.',
  ],
  [
    'Porque desapareceu um dos meus bilhetes?',
    ['apagado', 'desapareceu'],
    'Um dos prognósticos deixou de existir, ou o evento já terminou.',
  ],
  [
    'Como recebo alertas de um evento?',
    ['alerta', 'sino', 'notificação'],
    'Toque no sino do evento. O alerta chega 30 minutos antes do início.',
  ],
  [
    'Porque não posso subscrever um alerta?',
    ['alerta', 'subscrever'],
    'O evento começa dentro de poucos minutos, ou o alerta cairia durante a noite.',
  ],
  ['Como escolho as minhas equipas favoritas?', ['favoritos', 'equipa', 'estrela'], 'No menu "Mais", em "Favoritos".'],
  [
    'Posso usar a aplicação sem ligação à Internet?',
    ['offline', 'rede'],
    'Os QR Codes já gerados e o guia do bilhete em papel continuam disponíveis.',
  ],
  [
    'Quando é pago o prémio?',
    [],
    'No dia seguinte ao fim do último evento. <a href="https://example.org/">Ver o calendário de pagamentos</a>',
  ],
  // They make the list longer than one page.
  ...Array.from({ length: 20 }, (_, index): Text => [
    `Regra n.º ${index + 1}: o que acontece se o evento for interrompido?`,
    [],
    'O evento é decidido pelo regulamento da modalidade.',
  ]),
]

/**
 * Shared by articles and tags. With 12 written texts and 20 generated ones, the ids run from 101
 * to 132.
 */
const FIRST_ID = 101

export const questions = texts.map(([Title, , answer], index) =>
  article(FIRST_ID + index, InformationItemType.fAQs, {
    Title,
    OrderForMobile: 1 + index,
    Richtext: `<p>${answer}</p>`,
  }),
)

/**
 * The first index is that of the text, the second counts on over all tags. The first text has
 * three keywords, so tags 1001 to 1003 point to 101, and the second text starts at 1004 with 102.
 * A text without keywords gets no tag.
 */
export const questionTags: InformationItemTag[] = texts
  .flatMap(([, keywords], index) => keywords.map((Keyword) => ({ InformationItemId: FIRST_ID + index, Keyword })))
  .map((tag, index) => ({ Id: 1001 + index, ...tag }))
