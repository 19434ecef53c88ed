import { computed, ref } from 'vue'
import { EventList_GetFeaturedEvents } from '@/events/model/event-list-endpoints'
import { withFavouriteSides } from '@/events/model/favourite-sides'
import { call } from '@/platform/backend/call'
import type { InputsOf } from '@/platform/backend/endpoint'
import { dataSource } from '@/platform/data-source'
import { handleError } from '@/platform/errors'
import { fetchOnReturn } from '@/platform/fetch-on-return'
import { whenPatienceEnds } from '@/platform/patience'

/** A sport's featured events, and their place above the list, which mustn't close over odds that can be tapped. */
export function featuredEvents(inputs: () => InputsOf<typeof EventList_GetFeaturedEvents>, afterFetch: () => unknown) {
  const source = dataSource([], GetFeaturedEvents, { afterFetch })

  const hasEverFailed = ref(false)
  const isAwaited = computed(() => !source.isFetched && !hasEverFailed.value)
  const keepsPlace = ref(false)
  const callOffPatience = whenPatienceEnds(() => (keepsPlace.value = isAwaited.value))
  const holdsCardsBack = computed(() => isAwaited.value && !keepsPlace.value)

  async function GetFeaturedEvents() {
    const { FeaturesList } = await call(EventList_GetFeaturedEvents, inputs())
    return FeaturesList.map((feature) => withFavouriteSides(feature, inputs().FavoriteTeamsList))
  }

  /** False when a newer load has overtaken it. */
  async function load() {
    try {
      return await source.fetch()
    } catch (error) {
      hasEverFailed.value = true
      handleError(error)
      return true
    }
  }

  fetchOnReturn(load, source)

  function reset() {
    source.reset()
    callOffPatience()
    hasEverFailed.value = keepsPlace.value = false
  }

  const veil = computed(() => source.veil)
  return { features: computed(() => source.data), veil, isAwaited, keepsPlace, holdsCardsBack, load, reset }
}
