/*
 * Tests how the text of an outcome is shortened to a label, with 1 and 2 for the opponents and X
 * for a draw, by market type.
 */
import { expect, test } from 'vitest'
import { MarketType } from '@/betting/model/market-type'
import { MarketOutcome_GetTranslation } from './outcome-label'

const { podium, doubleChanceAndTotals, matchbetAndTotals, iNT_TR } = MarketType
const ordinary = 1

// Names match without regard to accents but not to case: "Sao Joao" becomes 1, "LAGOA" stays.
// Where one name contains the other, the longer must win, so "Lagoa Norte" never turns into "1
// Norte". Empty names replace nothing, and the dots and brackets of "A.C. (B)" count as plain
// characters.
test.each([
  [ordinary, 'São João', 'Óbidos', 'Sao Joao', '1'],
  [ordinary, 'Sao Joao', 'Obidos', 'Óbidos ou empate', '2 OU X'],
  [ordinary, 'São João', 'Óbidos', 'Não', 'Não'],
  [ordinary, 'Lagoa', 'Serra', 'LAGOA', 'LAGOA'],
  [ordinary, 'Lagoa', 'Lagoa Norte', 'Lagoa ou Lagoa Norte', '1 ou 2'],
  [ordinary, 'Lagoa Norte', 'Lagoa', 'Lagoa ou Lagoa Norte', '2 ou 1'],
  [ordinary, '', '', 'Ímpar', 'Ímpar'],
  [ordinary, 'A.C. (B)', 'Serra', 'A.C. (B) +1,5', '1 +1,5'],
  [podium, 'Lagoa', 'Serra', 'Lagoa', 'Lagoa'],
  [doubleChanceAndTotals, 'São João', 'Óbidos', 'São João/Empate e Não', '1/X e Não'],
  [doubleChanceAndTotals, 'São João', 'Óbidos', 'Sao Joao e empate', 'Sao Joao e empate'],
  [matchbetAndTotals, 'Lagoa', 'Serra', 'Empate e Mais de 2,5', 'X e Mais de 2,5'],
  [matchbetAndTotals, 'Lagoa', 'Serra', 'EMPATE', 'EMPATE'],
  [iNT_TR, 'Lagoa', 'Serra-Alta', 'Serra-Alta-Empate', '2/X'],
  [iNT_TR, 'Lagoa', 'Serra', 'Não-sim', 'NAO/SIM'],
])('market %d, %s against %s: "%s" reads "%s"', (MarketTypeId, home, away, inputDescription, label) => {
  const outcome = { MarketTypeId, inputDescription, HomeOpponentDescription: home, AwayOpponentDescription: away }
  expect(MarketOutcome_GetTranslation(outcome)).toBe(label)
})
