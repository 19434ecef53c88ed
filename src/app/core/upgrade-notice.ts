import { transaction } from '@/platform/database/database'
import { variable } from '@/platform/database/variables'
import { messages } from '@/platform/messages'
import { Text } from '@/platform/records/kinds'
import { showToast } from '@/platform/toast'

const LastStartedVersion = variable('LastStartedVersion', Text)

/** Tells of a new version at its first start. An installation is no upgrade. */
export async function announceUpgrade(version: string): Promise<void> {
  const before = LastStartedVersion.get()
  if (before === version) return
  await transaction((tx) => LastStartedVersion.set(version, tx))
  if (before !== '') showToast('success', messages.UpgradeComplete)
}
