import Big from 'big.js'

/** A product of eight odds has more digits than a number holds: keep it a `Big` until it is rounded. */
export type Exact = number | Big

export function exactProduct(factors: readonly Exact[]): Big {
  return factors.reduce<Big>((product, factor) => product.times(factor), Big(1))
}

export function exactSum(terms: readonly Exact[]): Big {
  return terms.reduce<Big>((sum, term) => sum.plus(term), Big(0))
}

/** To the cent, halves going up. */
export function Round2Places(Decimal: Exact): number {
  return Big(Decimal).round(2, Big.roundHalfUp).toNumber()
}
