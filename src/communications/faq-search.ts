import type { Reader } from '@/platform/database/database'
import { sql } from '@/platform/database/sql'
import { TextIntegerLocalFAQIdentifierRecord } from './faq-records'
import { faqKeywordTable, faqTable } from './faq-tables'

const SHORTEST_SEARCH = 3

/** Those with the text in their title or in a keyword. As `LIKE` has it: "%" and "_" are wildcards, "é" is not "É". */
export function GetLocalFAQs(
  { SearchValue, MaxRecords }: { SearchValue: string; MaxRecords: number },
  from: Reader,
): Promise<TextIntegerLocalFAQIdentifierRecord[]> {
  const pattern = `%${SearchValue}%`
  return from.query(
    sql`SELECT "Id", "OrderForMobile", "Title" FROM ${faqTable}
        WHERE length(${SearchValue}) < ${SHORTEST_SEARCH}
           OR "Title" LIKE ${pattern}
           OR "Id" IN (SELECT "InformationItemId" FROM ${faqKeywordTable} WHERE "Keyword" LIKE ${pattern})
        ORDER BY "OrderForMobile", "Id"
        LIMIT ${MaxRecords}`,
    TextIntegerLocalFAQIdentifierRecord,
  )
}
