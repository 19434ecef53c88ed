import { Network, type ConnectionStatus } from '@capacitor/network'
import { broadcast } from '@/platform/listeners'

export async function watchNetwork() {
  const returns = broadcast()
  let isOnline = true

  // Android's `connected` also waits for the system's own test call, which a crowded cell may not let through.
  function take({ connectionType }: ConnectionStatus) {
    const wasOnline = isOnline
    isOnline = connectionType !== 'none'
    if (isOnline && !wasOnline) returns.send()
  }

  const refresh = async () => take(await Network.getStatus())

  await Promise.all([Network.addListener('networkStatusChange', take), refresh()])
  return { isOnline: () => isOnline, onReturn: returns.listen, refresh }
}
