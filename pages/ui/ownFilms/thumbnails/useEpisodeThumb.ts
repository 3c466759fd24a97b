import { useEffect, useState } from 'react';
import type { OpenedMedia } from '../openedFolders';
import { captureInTurn } from './captureFrame';

const WIDTH = 192;

/** By episode id, for as long as the page lives; null for films that give none. */
const thumbs = new Map<string, string | null>();

/** A small picture of a film; null until there is one. */
export function useEpisodeThumb(media: OpenedMedia | undefined): string | null {
  const [, redraw] = useState(0);
  useEffect(() => {
    if (media?.kind !== 'video' || thumbs.has(media.id)) return;
    const end = new AbortController();
    const getUrl = async () => (await media.file.handle.getFile()).mediaUrl;
    captureInTurn(getUrl, WIDTH, end.signal).then(
      (thumb) => {
        thumbs.set(media.id, thumb);
        redraw((count) => count + 1);
      },
      (error) => {
        if (end.signal.aborted) return;
        thumbs.set(media.id, null);
        console.warn('[Tessaline] 取缩略图失败：', error);
      },
    );
    return () => end.abort();
  }, [media]);
  return (media && thumbs.get(media.id)) ?? null;
}
