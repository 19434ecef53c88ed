/*
 * Declares the local tables for questions and their keywords, both keyed by Id.
 */
import { table } from '@/platform/database/table'
import { LocalFAQ, LocalFAQKeyword } from './faq-records'

export const faqTable = table('LocalFAQ', LocalFAQ, { key: 'Id', autoNumber: 'whenEmpty' })
export const faqKeywordTable = table('LocalFAQKeyword', LocalFAQKeyword, { key: 'Id', autoNumber: 'whenEmpty' })
