export type SqlValue = string | number | Uint8Array | null

/** A statement, or a piece of one, with its values apart from its text. */
export class Sql {
  constructor(
    readonly text: string,
    readonly values: readonly SqlValue[] = [],
  ) {}
}

type Bindable = SqlValue | boolean
type Piece = Bindable | readonly Bindable[] | Sql

/** Binds every value. A list becomes `?, ?, ?` for use in `IN (…)`; tables and other statements are set in. */
export function sql(texts: TemplateStringsArray, ...pieces: Piece[]): Sql {
  const parts = pieces.map(toSql)
  return new Sql(
    texts.map((text, index) => text + (parts[index]?.text ?? '')).join(''),
    parts.flatMap((part) => part.values),
  )
}

export function commaSeparated(parts: readonly Sql[]): Sql {
  return new Sql(
    parts.map((part) => part.text).join(', '),
    parts.flatMap((part) => part.values),
  )
}

/** The name of a table or a column. */
export function identifier(name: string): Sql {
  return new Sql(`"${name.replaceAll('"', '""')}"`)
}

function toSql(piece: Piece): Sql {
  if (piece instanceof Sql) return piece
  if (Array.isArray(piece)) return commaSeparated(piece.map(toSql))
  return new Sql('?', [typeof piece === 'boolean' ? Number(piece) : (piece as SqlValue)])
}
