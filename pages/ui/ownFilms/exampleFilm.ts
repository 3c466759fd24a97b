import { whenOwned } from '../../../src/account/scopedDatabases';
import { storageItem } from '../../../src/storage/storageItem';
import type { LocalPlayer } from './player/localPlayer';

const listedSample = storageItem<string | null>('local:listedSample', { fallback: null });

/** A film to begin with, once: whoever takes it off the list is done with it. */
export async function offerExampleFilm(folder: string, player: LocalPlayer): Promise<void> {
  try {
    if ((await listedSample.getValue()) === folder) return;
    await whenOwned();
    await player.list(folder);
    await listedSample.setValue(folder);
  } catch (error) {
    console.warn('[Tessaline] 没列出试看的影片：', error);
  }
}
