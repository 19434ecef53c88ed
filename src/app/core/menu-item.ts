/** The entries of the bottom bar. */
export const MenuItem = {
  home: 'home',
  eventos: 'eventos',
  simulador: 'simulador',
  resultados: 'resultados',
  mais: 'mais',
} as const
export type MenuItem = (typeof MenuItem)[keyof typeof MenuItem]
