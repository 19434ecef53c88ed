import { Integer, LongInteger, Text } from '@/platform/records/kinds'
import { record, type RecordOf } from '@/platform/records/record'

export const LocalFAQ = record({
  /** Id of the information item that holds the answer. */
  Id: LongInteger,
  Title: Text,
  OrderForMobile: Integer,
})
export type LocalFAQ = RecordOf<typeof LocalFAQ>

export const LocalFAQKeyword = record({
  Id: LongInteger,
  /** The question's `Id`. */
  InformationItemId: LongInteger,
  Keyword: Text,
})
export type LocalFAQKeyword = RecordOf<typeof LocalFAQKeyword>

/** A question as the list shows it. */
export const TextIntegerLocalFAQIdentifierRecord = LocalFAQ
export type TextIntegerLocalFAQIdentifierRecord = LocalFAQ

export interface LocalFAQLocalFAQKeywordRecord {
  LocalFAQ: LocalFAQ
  LocalFAQKeyword: LocalFAQKeyword
}
