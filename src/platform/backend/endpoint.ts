import { record, type Fields, type RecordOf, type RecordType } from '@/platform/records/record'

/** What the app calls and the development back end answers: both read it from here. */
export interface Endpoint<Path extends string, In extends Fields, Out extends Fields> {
  /** What follows "screenservices/". */
  readonly path: Path
  readonly Inputs: RecordType<In>
  readonly Outputs: RecordType<Out>
}

export function endpoint<const Path extends string, In extends Fields, Out extends Fields>(
  path: Path,
  inputs: In,
  outputs: Out,
): Endpoint<Path, In, Out> {
  return { path, Inputs: record(inputs), Outputs: record(outputs) }
}

export type InputsOf<E extends { Inputs: RecordType<Fields> }> = RecordOf<E['Inputs']>
export type OutputsOf<E extends { Outputs: RecordType<Fields> }> = RecordOf<E['Outputs']>
