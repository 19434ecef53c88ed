/*
 * Makes five sample alerts for a given day, each with its row, the HTML of its text and the time
 * of its last change. Times are counted in days from today, so another day gives the same alerts
 * at shifted times. Nothing is stored here: each call builds a new list, and origin serves only
 * for the picture inside one alert.
 */
import { LocalAlert } from '@/communications/alert-records'
import { addDays, NO_TIME, type Day, type Instant, type TimeOfDay } from '@/platform/time/instant'
import { lisbonInstant } from '@/platform/time/lisbon'

/**
 * A deleted alert can keep its place and its changedAt although the row is gone.
 */
export interface Alert {
  /** `undefined` once it is deleted. */
  row: LocalAlert | undefined
  /**
   * May be empty, as it is for alert 505.
   */
  html: string
  changedAt: Instant
}

/** By id. Their times are relative to today, so they count as changed at each midnight. */
export function sampleAlerts(today: Day, origin: string): [id: number, alert: Alert][] {
  // Days may be negative: with today 2026-03-10, at(-1, '09:00:00') is 9 March at 09:00 in Lisbon.
  // The cast lets plain strings through, so the compiler does not catch a mistyped time.
  const at = (days: number, time: string = NO_TIME) => lisbonInstant(addDays(today, days), time as TimeOfDay)

  // The five differ in what they cover. 501 to 504 begin today or earlier, while 505 begins only
  // tomorrow at 08:00 and has no text. 503 has no subtitle, and 504 has a very long title.
  const alerts = [
    {
      AlertId: 501,
      Title: 'Alteração de horário',
      Subtitle: 'O jogo Lagoa – Serra Alta começa uma hora mais tarde.',
      ActivationDateTime: at(0),
      DeActivationDateTime: at(1),
      html: '<p>O jogo <strong>Lagoa – Serra Alta</strong> começa às 21:00. As apostas já registadas mantêm-se válidas.</p>',
    },
    {
      AlertId: 502,
      Title: 'Evento adiado',
      Subtitle: 'A etapa de hoje da Volta às Serras foi adiada devido ao nevoeiro.',
      ActivationDateTime: at(-1, '09:00:00'),
      DeActivationDateTime: at(2),
      html:
        '<p>A organização adiou a etapa. Assim que houver nova data:</p>' +
        '<ul><li>o evento volta à lista;</li><li>as cotas são atualizadas.</li></ul>' +
        '<p><a href="https://example.org/">Ler o comunicado</a></p>',
    },
    {
      AlertId: 503,
      Title: 'Novos tipos de aposta no hóquei em patins',
      ActivationDateTime: at(-3),
      DeActivationDateTime: at(7),
      html:
        '<p>Já pode apostar em:</p><table><tr><th>Tipo</th><th>Exemplo</th></tr>' +
        '<tr><td>Handicap</td><td>-1,5</td></tr><tr><td>Mais/Menos</td><td>6,5</td></tr></table>' +
        `<p><img src="${origin}/sample/campo.png" alt="Campo de jogo"></p>`,
    },
    {
      AlertId: 504,
      Title:
        'Manutenção programada na madrugada de domingo: durante cerca de duas horas não será possível gerar QR Codes ' +
        'nem consultar as cotas dos eventos',
      Subtitle: 'Pedimos desculpa pelo incómodo.',
      ActivationDateTime: at(0),
      DeActivationDateTime: at(3),
      html: '<p>Entre as 03:00 e as 05:00 os QR Codes já gerados continuam disponíveis no telemóvel.</p>',
    },
    {
      AlertId: 505,
      Title: 'Finais de amanhã',
      Subtitle: 'Consulte já os eventos dos Jogos Olímpicos.',
      ActivationDateTime: at(1, '08:00:00'),
      DeActivationDateTime: at(2),
      html: '',
    },
  ]
  // The HTML is taken out first, because what remains is passed on as the row. Each alert gets
  // today's at(0) as changedAt, even one that was activated days ago.
  return alerts.map(({ html, ...row }) => [row.AlertId, { row: LocalAlert(row), html, changedAt: at(0) }])
}
