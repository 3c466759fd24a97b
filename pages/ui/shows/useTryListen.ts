import { useState } from 'react';
import type { BrowseItem } from '../../../src/reader/records';
import { createNewest } from '../../../src/state/newest';
import { previewKey } from '../stores/reader';
import { useShowTools } from './showTools';

interface TriedShow {
  /** The feed's address, once it is known. */
  readonly url: string | undefined;
  readonly title: string;
  readonly image: string | null;
}

/**
 * Plays an episode without a subscription, or pauses it. The host keeps the episode if it can, so that
 * it can be studied and its position is remembered.
 */
export function useTryListen({ url, title, image }: TriedShow): (item: BrowseItem) => void {
  const { player, reader } = useShowTools();
  const [clicks] = useState(createNewest);

  async function keep(audioUrl: string) {
    if (!url) return null;
    return reader.adoptEpisode(url, audioUrl).catch((error) => {
      console.warn('[Tessaline] 这一集没存进库，先试听：', error);
      return null;
    });
  }

  return async (item) => {
    const { audioUrl } = item;
    if (!audioUrl) return;
    const isNewest = clicks.begin();
    if (player.status.get().item?.audioUrl === audioUrl) {
      player.toggle();
      return;
    }
    const stored = await keep(audioUrl);
    if (!isNewest()) return;
    player.play(
      stored ?? {
        key: previewKey(audioUrl),
        title: item.title,
        audioUrl,
        positionSec: 0,
        sourceTitle: title,
        sourceImage: image,
        imageUrl: item.imageUrl,
        durationSec: item.durationSec,
      },
    );
  };
}
