/** By sport id: the glyph as a picture, for pages that are turned into an image. */
export const SPORT_ICON_FILES = new Map(
  Object.entries({
    football: 'Football',
    tennis: 'Tennis',
    basketball: 'Basketball',
    handball: 'Handball',
    volleyball: 'Volleyball',
    icehockey: 'Icehockey',
    rugby: 'Rugby',
    futsal: 'Futsal',
    americanfootball: 'AmericanFootball',
    beachfootball: 'BeachFootball',
    rollerhockey: 'RollerHockey',
    formula1: 'formula1',
    Motocycling: 'motogp',
    Cycling: 'ciclismo',
    baseball: 'basebol',
    olympicGames: 'olympicGames',
  }).map(([id, name]) => [id, `Kstrin_Common_CCW.${name}.png`]),
)
