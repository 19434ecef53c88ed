import { onScopeDispose } from 'vue'

/** Gets the name of the page to come. */
type Duty = (next: string) => Promise<unknown>

const duties = new Set<Duty>()

/** Whichever way the user leaves the page, the next one isn't made until `duty` is done; nor at all if it rejects. */
export function beforeLeaving(duty: Duty): void {
  duties.add(duty)
  onScopeDispose(() => duties.delete(duty), true)
}

export async function finishPage(next: string): Promise<void> {
  for (const duty of duties) await duty(next)
}
