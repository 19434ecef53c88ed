type Flag = Pick<HTMLInputElement, 'checked'>

const flagOfBarePages: Flag = { checked: false }

function flagOfPage(): Flag {
  return document.querySelector<HTMLInputElement>('.IsSelectingBetCheckBox:not([inert] *)') ?? flagOfBarePages
}

/** Test and set: whoever gets false holds the flag. */
export function SelectingBet_IsOngoing(flag = flagOfPage()): boolean {
  const wasHeld = flag.checked
  flag.checked = true
  return wasHeld
}

export function SelectingBet_EndExecution(flag = flagOfPage()): void {
  flag.checked = false
}

/** Keeps other taps on odds out while `work` runs. One that comes meanwhile isn't run and gets `undefined`. */
export async function whileSelecting<T>(work: () => Promise<T>): Promise<T | undefined> {
  // Found once: by the end another page may have come in, with a flag of its own.
  const flag = flagOfPage()
  if (SelectingBet_IsOngoing(flag)) return undefined
  try {
    return await work()
  } finally {
    SelectingBet_EndExecution(flag)
  }
}
