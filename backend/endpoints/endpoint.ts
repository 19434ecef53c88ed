import { record, type Fields, type RecordType, type Row } from '@/platform/records/record'
import type { Catalogue } from '../catalogue'
import type { State } from '../state'

export interface Context {
  state: State
  catalogue: Catalogue
  /** The back end's own, as the caller wrote it. */
  origin: string
}

export interface Endpoint {
  Outputs: RecordType<Fields>
  answer(inputs: unknown, context: Context): Record<string, unknown> | Promise<Record<string, unknown>>
}

/** By their paths after "screenservices/". */
export type Endpoints = Record<string, Endpoint>

export function endpoint<In extends Fields, Out extends Fields>(
  inputs: In,
  outputs: Out,
  answer: (inputs: Row<In>, context: Context) => NoInfer<Row<Out> | Promise<Row<Out>>>,
): Endpoint {
  const Inputs = record(inputs)
  return { Outputs: record<Fields>(outputs), answer: (given, context) => answer(Inputs.read(given), context) }
}
