import type { AppFrame } from '../frame';
import { canBeStudied, isPrepBusy } from '../subscriptions';

/** Leads from the player's bar to the item that is heard: to its study, or to its transcription. */
export async function openHeard(
  itemKey: string,
  { bridge, navigation, opener }: Pick<AppFrame, 'bridge' | 'navigation' | 'opener'>,
): Promise<void> {
  const item = await bridge.reader.item(itemKey);
  if (!item) return;
  if (canBeStudied(item) && !isPrepBusy(item)) {
    await opener.open({ kind: 'episode', key: itemKey });
  } else if (item.audioUrl) navigation.go('transcribing', { key: itemKey });
}
