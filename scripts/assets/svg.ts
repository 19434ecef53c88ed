/*
 * Builds SVG text, reads drawings from disk and hands them to sharp. `raster` writes nothing
 * itself: callers choose the format and the file.
 */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import sharp from 'sharp'

export const INK = '#17131a'

export const svg = (width: number, height: number, body: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${body}</svg>`

/**
 * At a density of 72 one unit becomes one pixel. A scale of 1.5 draws a width of 780 as 1170
 * pixels, from the vectors and so without blur.
 */
export const raster = (drawing: string, scale = 1) => sharp(Buffer.from(drawing), { density: 72 * scale })

export const readFromPackage = (path: string) => readFileSync(createRequire(import.meta.url).resolve(path), 'utf8')

/** A file of @mdi/svg or, after "own/", of ./drawings. */
export function readDrawing(name: string): string {
  if (!name.startsWith('own/')) return readFromPackage(`@mdi/svg/svg/${name}.svg`)
  return readFileSync(new URL(name.replace('own/', 'drawings/') + '.svg', import.meta.url), 'utf8')
}
