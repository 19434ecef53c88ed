/*
 * Loads a sport's featured events and tells the list what to do meanwhile. While a load is awaited
 * the cards are held back; once patience ends, a place is kept for the events and the cards may
 * show. A failed load ends the waiting, and so does the fetched flag turning false, which keeps
 * the place only if events stood there.
 */
import { computed, ref, watch } from 'vue'
import { EventList_GetFeaturedEvents } from '@/events/model/event-list-endpoints'
import { withFavouriteSides } from '@/events/model/favourite-sides'
import { call } from '@/platform/backend/call'
import type { InputsOf } from '@/platform/backend/endpoint'
import { dataSource } from '@/platform/data-source'
import { handleError } from '@/platform/errors'
import { whenPatienceEnds } from '@/platform/patience'

/** A sport's featured events, and their place above the list, which mustn't close over odds that can be tapped. */
export function featuredEvents(inputs: () => InputsOf<typeof EventList_GetFeaturedEvents>, afterFetch: () => unknown) {
  const source = dataSource([], GetFeaturedEvents, { afterFetch, lastsADay: true })

  const isGivenUp = ref(false)
  const isAwaited = computed(() => !source.isFetched && !isGivenUp.value)
  const keepsPlace = ref(false)
  const callOffPatience = whenPatienceEnds(() => (keepsPlace.value = isAwaited.value))
  const holdsCardsBack = computed(() => isAwaited.value && !keepsPlace.value)

  function leaveGap() {
    isGivenUp.value = true
    keepsPlace.value = source.data.length > 0
  }
  // At once, as the events are still there.
  watch(
    () => source.isFetched,
    (isFetched) => isFetched || leaveGap(),
    { flush: 'sync' },
  )

  async function GetFeaturedEvents() {
    const { FeaturesList } = await call(EventList_GetFeaturedEvents, inputs())
    return FeaturesList.map((feature) => withFavouriteSides(feature, inputs().FavoriteTeamsList))
  }

  /** False when a newer load has overtaken it. */
  async function load() {
    try {
      return await source.fetch()
    } catch (error) {
      // Without this a failure would leave isAwaited true for as long as nothing is fetched.
      isGivenUp.value = true
      handleError(error)
      return true
    }
  }

  function reset() {
    // Comes before the flags are cleared: if it turns isFetched false, the sync watcher runs
    // leaveGap at once and sets them.
    source.reset()
    callOffPatience()
    isGivenUp.value = keepsPlace.value = false
  }

  return { features: source, isAwaited, keepsPlace, holdsCardsBack, load, reset }
}
