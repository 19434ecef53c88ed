/** The `CountryId`s that are not a country's two-letter code. */
export const namedFlags = [
  '_England',
  '_Scotland',
  '_Wales',
  '_Northern_Ireland',
  '_Kosovo',
  '_European_Union',
  '_Olimpic_Movement',
] as const
