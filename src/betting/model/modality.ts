/** The sports. An id is also the name of the sport's icon, letter case included. */
export const Modality = {
  football: 'football',
  basketball: 'basketball',
  tennis: 'tennis',
  futsal: 'futsal',
  handball: 'handball',
  volleyball: 'volleyball',
  icehockey: 'icehockey',
  rollerHockey: 'rollerhockey',
  rugby: 'rugby',
  americanFootball: 'americanfootball',
  baseball: 'baseball',
  beachFootball: 'beachfootball',
  formula1: 'formula1',
  cycling: 'Cycling',
  motocycling: 'Motocycling',
  olympicGames: 'olympicGames',
} as const

/**
 * A sport as it is offered to the user; `id` is a value of Modality.
 */
export interface Sport {
  id: string
  label: string
  order: number
}

/**
 * Written in the sequence of `order`, 1 to 16, so moving or inserting a sport means renumbering
 * those after it.
 */
export const sports: readonly Sport[] = [
  { id: Modality.football, label: 'Futebol', order: 1 },
  { id: Modality.basketball, label: 'Basquetebol', order: 2 },
  { id: Modality.tennis, label: 'Ténis', order: 3 },
  { id: Modality.futsal, label: 'Futsal', order: 4 },
  { id: Modality.handball, label: 'Andebol', order: 5 },
  { id: Modality.volleyball, label: 'Voleibol', order: 6 },
  { id: Modality.icehockey, label: 'Hóquei no gelo', order: 7 },
  { id: Modality.rollerHockey, label: 'Hóquei em patins', order: 8 },
  { id: Modality.rugby, label: 'Râguebi', order: 9 },
  { id: Modality.americanFootball, label: 'Futebol americano', order: 10 },
  { id: Modality.baseball, label: 'Basebol', order: 11 },
  { id: Modality.beachFootball, label: 'Futebol de praia', order: 12 },
  { id: Modality.formula1, label: 'Fórmula 1', order: 13 },
  { id: Modality.cycling, label: 'Ciclismo', order: 14 },
  { id: Modality.motocycling, label: 'Motociclismo', order: 15 },
  { id: Modality.olympicGames, label: 'Jogos Olímpicos', order: 16 },
]

/**
 * Compares ids exactly, letter case included: 'Cycling' gives 'Ciclismo', but 'cycling' gives an
 * empty text. An unknown id gives an empty text too, so the result can be shown without a check.
 */
export function modalityLabel(modalityId: string): string {
  return sports.find(({ id }) => id === modalityId)?.label ?? ''
}

/**
 * Typed as plain strings so that `includes` accepts any id; an array of the literal ids would
 * refuse a string at compile time.
 */
const withoutSides: readonly string[] = [
  Modality.formula1,
  Modality.cycling,
  Modality.motocycling,
  Modality.olympicGames,
]

/** An event of a sport without sides has one name instead of two opponents. */
export function hasSides(modalityId: string): boolean {
  // Lists the exceptions, so an unknown or empty id counts as having sides. 'football' gives true
  // and 'formula1' false; a new sport without sides must be added to withoutSides as well.
  return !withoutSides.includes(modalityId)
}
