/** The entries of the bottom bar. */
export const MenuItem = {
  home: 'home',
  eventos: 'eventos',
  simulador: 'simulador',
  resultados: 'resultados',
  mais: 'mais',
} as const
export type MenuItem = (typeof MenuItem)[keyof typeof MenuItem]

export const menuItems = [
  { Id: MenuItem.home, Label: 'Início', Order: 1, Is_Active: true },
  { Id: MenuItem.eventos, Label: 'Eventos', Order: 2, Is_Active: true },
  { Id: MenuItem.simulador, Label: 'Simulador', Order: 3, Is_Active: true },
  { Id: MenuItem.resultados, Label: 'Resultados', Order: 4, Is_Active: true },
  { Id: MenuItem.mais, Label: 'Mais', Order: 5, Is_Active: true },
] as const
