import { Network, type ConnectionStatus } from '@capacitor/network'

export async function watchNetwork() {
  let isOnline = true

  // Android's `connected` also waits for the system's own test call, which a crowded cell may not let through.
  const take = ({ connectionType }: ConnectionStatus) => void (isOnline = connectionType !== 'none')
  const refresh = async () => take(await Network.getStatus())

  await Promise.all([Network.addListener('networkStatusChange', take), refresh()])
  return { isOnline: () => isOnline, refresh }
}
