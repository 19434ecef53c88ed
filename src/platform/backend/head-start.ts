const earlyCalls = new Map<object, { input: unknown; answer: Promise<unknown> }>()

/**
 * A call that can be sent `ahead` of the page that needs it. The next one to ask, if with the same input, gets
 * that call's outcome, a failure too.
 */
export function withHeadStart<Answer, Input extends string | void = void>(ask: (input: Input) => Promise<Answer>) {
  function takeOrAsk(input: Input): Promise<Answer> {
    const early = earlyCalls.get(ask)
    earlyCalls.delete(ask)
    return early && early.input === input ? afterTwoFrames().then(() => early.answer as Promise<Answer>) : ask(input)
  }

  function ahead(input: Input): void {
    const answer = ask(input)
    // The failure is for whoever takes the answer, and perhaps nobody will.
    answer.catch(() => {})
    earlyCalls.set(ask, { input, answer })
  }

  return Object.assign(takeOrAsk, { ahead })
}

/** When their moment has passed: a later visit must not show old odds. */
export function forgetEarlyCalls(): void {
  earlyCalls.clear()
}

/** By then the page's transition runs, off this thread. Drawing the answers first would make it wait. */
function afterTwoFrames() {
  return new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(resolve))))
}
