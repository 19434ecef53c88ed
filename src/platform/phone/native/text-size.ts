import { TextZoom } from './plugins'

/**
 * Android's web view multiplies every finished size, also of icons and of text that has a cap. The root font takes its
 * place, as on an iPhone: only after the zoom has gone, or text would grow twice.
 */
export async function growTextFromRoot(): Promise<void> {
  const { value: scale } = await TextZoom.getPreferred()
  await TextZoom.set({ value: 1 })
  document.documentElement.style.fontSize = `${scale * 100}%`
}
