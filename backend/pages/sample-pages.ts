/*
 * Answers requests for the sample pages with small built-in content: HTML, a PDF or a PNG. The
 * numbered statistics pages are tried first, then the name must match exactly, and whatever is
 * left gets a 404.
 */
import { failure, type Reply } from '../http/messages'
import { PRIVACY_POLICY } from '../sample/information'
import { onePagePdf } from './pdf'
import { pitchPicture } from './pitch-picture'

/**
 * Title and html go into the markup as they are, so both must already be valid HTML. The title
 * appears twice, in the head and as the heading.
 */
function page(title: string, html: string): Reply {
  const body = `<!doctype html>
<html lang="pt">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<body style="margin: 24px; font: 16px/1.5 system-ui, sans-serif">
<h1>${title}</h1>
${html}`
  return { status: 200, type: 'text/html; charset=utf-8', body }
}

/** What stands below /sample/, in place of the outside pages that the app opens. */
export async function samplePage(name: string): Promise<Reply> {
  // The pattern must match the whole name: statistics/42 gives '42', while statistics/4a gives
  // undefined and ends at the 404 below. Even '0' passes the next test, as a string that is not
  // empty is truthy.
  const statisticsId = /^statistics\/(\d+)$/.exec(name)?.[1]
  if (statisticsId) return page('Estatísticas', `<p>Evento ${statisticsId}</p>`)

  switch (name) {
    case 'live':
      return page('Resultados em direto', '<p>Os resultados dos eventos a decorrer.</p>')
    case 'privacy':
      return page('Política de privacidade', PRIVACY_POLICY)
    case 'test':
      return page('Como está a minha relação com o jogo?', '<p>Aposta mais do que tinha planeado?</p>')
    case 'guia.pdf':
      return { status: 200, type: 'application/pdf', body: onePagePdf('Guia para familiares') }
    case 'campo.png':
      return { status: 200, type: 'image/png', body: await pitchPicture() }
    default:
      return failure(404, 'There is no such page')
  }
}
