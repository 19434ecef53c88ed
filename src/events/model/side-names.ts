/** "Lagoa vs Serra Alta", or the one that is known. */
export function sideNames(home: string, away: string): string {
  return [home, away].filter(Boolean).join(' vs ')
}
