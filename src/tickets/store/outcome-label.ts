/*
 * Shortens an outcome's description by putting signs in place of the opponents' names and the
 * draw. The market type picks the path: text returned as it came, names matched with their
 * accents, or names matched on copies without accents, so that differently accented spellings
 * still meet.
 */
import { MarketOutComeTranslation } from '@/betting/model/market-outcome-translation'
import { MarketType } from '@/betting/model/market-type'

const { one, two, draw } = MarketOutComeTranslation

const MARKETS_WITHOUT_SIDES: number[] = [MarketType.winnerOfTheRace, MarketType.podium]
const MARKETS_KEEPING_ACCENTS: number[] = [
  MarketType.matchbetAndBothToScore,
  MarketType.doubleChanceAndBothScore,
  MarketType.doubleChanceAndTotals,
]
const MARKETS_KEEPING_CASE: number[] = [MarketType.matchbetAndTotals, MarketType.winningMarginHoquei]

interface Outcome {
  inputDescription: string
  HomeOpponentDescription: string
  AwayOpponentDescription: string
  MarketTypeId: number
}

/** The label of an odds button: "1", "X" and "2" in place of the sides and the draw. */
export function MarketOutcome_GetTranslation(outcome: Outcome): string {
  const { inputDescription, HomeOpponentDescription: home, AwayOpponentDescription: away, MarketTypeId } = outcome
  if (MARKETS_WITHOUT_SIDES.includes(MarketTypeId)) return inputDescription
  if (MARKETS_KEEPING_ACCENTS.includes(MarketTypeId)) {
    return shortenSides(inputDescription, home, away).replaceAll('Empate', draw)
  }

  const plain = RemoveAccentsFromText(inputDescription)
  let label = shortenSides(plain, RemoveAccentsFromText(home), RemoveAccentsFromText(away))
  if (MARKETS_KEEPING_CASE.includes(MarketTypeId)) label = label.replaceAll('Empate', draw)
  else if (plain.toUpperCase().includes('EMPATE')) label = label.toUpperCase().replaceAll('EMPATE', draw)
  if (MarketTypeId === MarketType.iNT_TR) label = label.toUpperCase().replaceAll('-', '/')
  // If nothing was replaced, the caller gets the text with its accents, not the stripped copy.
  return label === plain ? inputDescription : label
}

export function RemoveAccentsFromText(inputDescription: string): string {
  // NFD splits "é" into "e" and a combining mark, and the expression then drops the mark.
  return inputDescription.normalize('NFD').replace(/[\u0300-\u036f]/g, '')
}

// The longer name goes first: it may contain the other, as "Lagoa Norte" does "Lagoa".
function shortenSides(text: string, home: string, away: string) {
  // An empty name has to go, since replaceAll with an empty string would put the label between all
  // the characters.
  return [
    { name: home, label: one },
    { name: away, label: two },
  ]
    .filter(({ name }) => name !== '')
    .sort((a, b) => b.name.length - a.name.length)
    .reduce((shortened, { name, label }) => shortened.replaceAll(name, label), text)
}
