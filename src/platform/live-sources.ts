/** The data sources of all blocks on the page. */
export const liveSources = new Set<{ readonly isLoading: boolean }>()

export const isAnySourceLoading = (): boolean => [...liveSources].some((source) => source.isLoading)
