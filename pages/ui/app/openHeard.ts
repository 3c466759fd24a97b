import type { AppFrame } from '../frame';
import { canBeStudied } from '../items';
import type { PlayedItem } from '../listening';

/** Leads from the player's bar to what is heard: to its book, its study, or its transcription. */
export async function openHeard(
  { key, bookId }: Pick<PlayedItem, 'key' | 'bookId'>,
  { bridge, navigation, opener }: Pick<AppFrame, 'bridge' | 'navigation' | 'opener'>,
): Promise<void> {
  if (bookId !== undefined) {
    await opener.open({ kind: 'book', id: bookId });
    return;
  }
  const item = await bridge.reader.item(key);
  if (!item) return;
  if (canBeStudied(item)) {
    await opener.open({ kind: 'episode', key });
  } else if (item.audioUrl) navigation.go('transcribing', { key });
}
