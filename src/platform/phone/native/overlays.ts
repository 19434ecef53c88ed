import { queue } from '@/platform/queue'

/** iOS shows one thing over the app at a time: a second is dropped, and whoever waits for its answer waits for ever. */
export const whenUncovered = queue()
