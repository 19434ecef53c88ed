/*
 * Narrows an unchecked value to one of the given words, or refuses it with a 400 that lists them.
 */
import { HttpError } from '../http/messages'

export function oneOf<const Word extends string>(words: Word[], value: unknown): Word {
  const word = words.find((candidate) => candidate === value)
  if (word === undefined) throw new HttpError(400, `${JSON.stringify(value)} is not one of ${words.join(', ')}`)
  return word
}
