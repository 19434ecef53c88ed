/** Something on the page. With `otherThan`, only once it no longer reads so. */
export interface Sight {
  selector: string
  otherThan?: string
}

declare global {
  interface Window {
    probe: ReturnType<typeof installProbe>
  }
}

/** Runs in the page before the app, so it can use nothing outside itself. All times are the page's. */
export function installProbe() {
  performance.setResourceTimingBufferSize(10_000)

  function when<T>({ selector, otherThan }: Sight, then: () => T | Promise<T>) {
    function isThere() {
      const element = document.querySelector(selector)
      return element !== null && (otherThan === undefined || element.textContent !== otherThan)
    }
    if (isThere()) throw new Error(`"${selector}" is there before the measurement`)
    return new Promise<T>((resolve) => {
      new MutationObserver((_changes, observer) => {
        if (!isThere()) return
        observer.disconnect()
        resolve(then())
      }).observe(document, { subtree: true, childList: true, attributes: true, characterData: true })
    })
  }

  // The browser tells when a marked text reached the screen: this one goes there in the same frame.
  function nextFrameShown() {
    const dot = Object.assign(document.createElement('div'), { textContent: '.' })
    dot.setAttribute('elementtiming', 'frame')
    dot.style.cssText = 'position: fixed; top: 0; z-index: 9999; font: 8px serif; pointer-events: none'
    return new Promise<number>((resolve) => {
      new PerformanceObserver((entries, observer) => {
        observer.disconnect()
        dot.remove()
        resolve(entries.getEntries()[0]?.startTime ?? NaN)
      }).observe({ type: 'element' })
      document.body.append(dot)
    })
  }

  const probe = {
    fingerLifted: NaN,
    driverCalls: [] as unknown[],
    moments: {} as Record<string, Promise<number>>,
    written: (sight: Sight) => when(sight, () => performance.now()),
    painted: (sight: Sight) => when(sight, nextFrameShown),
  }
  addEventListener('pointerup', (event) => (probe.fingerLifted = event.timeStamp), true)
  // The page's one worker is the database's, and each call of the driver is one message to it.
  window.Worker = class extends Worker {
    override postMessage(message: unknown) {
      probe.driverCalls.push(message)
      super.postMessage(message)
    }
  }
  window.probe = probe
  return probe
}
