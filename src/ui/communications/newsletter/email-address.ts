export const LONGEST_EMAIL = 250

// Only the rough form: the server has the last word.
const EMAIL = /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/

/** What the field says about an address that isn't worth sending; empty for one that is. */
export function emailProblem(address: string): string {
  if (address.length > LONGEST_EMAIL) return `O e-mail tem que ter menos de ${LONGEST_EMAIL} caracteres.`
  return EMAIL.test(address) ? '' : 'O valor inserido não é um e-mail válido.'
}
