/*
 * Builds endpoints from plain field lists, turning inputs and outputs into record types and
 * keeping the answering function as it is. The result is typed with the general Fields, so
 * endpoints of different shapes fit in one table.
 */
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
  Inputs: RecordType<Fields>
  Outputs: RecordType<Fields>
  answer(inputs: Row<Fields>, context: Context): Record<string, unknown> | Promise<Record<string, unknown>>
}

/** By their paths after "screenservices/". */
export type Endpoints = Record<string, Endpoint>

/**
 * NoInfer leaves Out to be settled by the outputs argument, so an answer of another shape is a
 * type error.
 */
export function endpoint<In extends Fields, Out extends Fields>(
  inputs: In,
  outputs: Out,
  answer: (inputs: Row<In>, context: Context) => NoInfer<Row<Out> | Promise<Row<Out>>>,
): Endpoint {
  return { Inputs: record<Fields>(inputs), Outputs: record<Fields>(outputs), answer }
}
