export type Stop = () => void

/** Everyone who listens hears each event. */
export function broadcast<T = void>() {
  const listeners = new Set<(event: T) => void>()
  return {
    listen(listener: (event: T) => void): Stop {
      listeners.add(listener)
      return () => listeners.delete(listener)
    },
    send(event: T): void {
      for (const listener of [...listeners]) listener(event)
    },
  }
}

/** Each event reaches one listener, the one who came last. While there is none, events wait. */
export function mailbox<T = void>() {
  const listeners: ((event: T) => void)[] = []
  const waiting: T[] = []

  function deliver() {
    while (waiting.length > 0 && listeners.length > 0) listeners.at(-1)?.(waiting.shift() as T)
  }

  return {
    listen(listener: (event: T) => void): Stop {
      const entry = (event: T) => listener(event)
      listeners.push(entry)
      queueMicrotask(deliver)
      return () => {
        if (listeners.includes(entry)) listeners.splice(listeners.indexOf(entry), 1)
      }
    },
    send(event: T): void {
      waiting.push(event)
      deliver()
    },
  }
}
