import { onScopeDispose } from 'vue'

const duties = new Set<() => Promise<unknown>>()

/** Whichever way the user leaves the page, the next one isn't made until `duty` is done; nor at all if it rejects. */
export function beforeLeaving(duty: () => Promise<unknown>): void {
  duties.add(duty)
  onScopeDispose(() => duties.delete(duty))
}

export async function finishPage(): Promise<void> {
  for (const duty of duties) await duty()
}
