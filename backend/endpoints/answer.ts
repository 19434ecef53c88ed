/*
 * Pairs a declared endpoint with the function that responds to it. The typed inputs stay hidden
 * behind a method that takes a plain object and reads it through the declared kind first, so
 * answers of different endpoints fit in one list.
 */
import type { Endpoint } from '@/platform/backend/endpoint'
import type { Kind } from '@/platform/records/kinds'
import type { Fields, Row } from '@/platform/records/record'
import type { Catalogue } from '../catalogue'
import type { State } from '../state'

export interface Context {
  state: State
  catalogue: Catalogue
  /** The back end's own, as the caller wrote it. */
  origin: string
}

export interface Answer<Path extends string = string, Out = Record<string, unknown>> {
  path: Path
  Inputs: Kind<Record<string, unknown>>
  Outputs: Kind<Out>
  to(inputs: object, context: Context): Promise<Out>
}

/** How one endpoint of the app is answered. */
export function answer<Path extends string, In extends Fields, Out extends Fields>(
  { path, Inputs, Outputs }: Endpoint<Path, In, Out>,
  respond: (inputs: Row<In>, context: Context) => Row<NoInfer<Out>> | Promise<Row<NoInfer<Out>>>,
): Answer<Path, Row<Out>> {
  // Being async, it turns a throw from read or respond into a rejected promise and takes a plain
  // row as well as a promise.
  return { path, Inputs, Outputs, to: async (inputs, context) => respond(Inputs.read(inputs), context) }
}
