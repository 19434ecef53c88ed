import { variable } from '@/platform/database/variables'
import { Text } from '@/platform/records/kinds'

/** Where the offline screen's retry returns to; empty for home. */
export const LastURLBeforeOffline = variable('LastURLBeforeOffline', Text)
