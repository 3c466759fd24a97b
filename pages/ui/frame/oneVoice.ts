import type { PlayedMedia } from '../kit';

/** Of all media that it is given, only the one that began last plays on. */
export function createOneVoice(): (media: PlayedMedia) => void {
  const all: PlayedMedia[] = [];
  return (media) => {
    all.push(media);
    media.addEventListener('play', () => {
      for (const other of all) if (other !== media && !other.paused) other.pause();
    });
  };
}
