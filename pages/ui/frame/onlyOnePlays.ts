import type { Observable } from '../../../src/state/observable';
import type { PlayedMedia } from '../kit';

/**
 * Of all media that it is given, only the one that began last plays on. It waits while texts are
 * read aloud; `speech` counts them.
 */
export function createOneVoice(speech: Observable<number>): (media: PlayedMedia) => void {
  const all: PlayedMedia[] = [];
  let waiting: readonly PlayedMedia[] = [];
  speech.subscribe(() => {
    if (speech.get() > 0) {
      const playing = all.filter(({ paused }) => !paused);
      waiting = [...waiting, ...playing];
      for (const media of playing) media.pause();
      return;
    }
    const [media] = waiting;
    waiting = [];
    // Something else may have begun meanwhile.
    if (all.every(({ paused }) => paused)) media?.play().catch(() => undefined);
  });
  return (media) => {
    all.push(media);
    media.addEventListener('play', () => {
      for (const other of all) if (other !== media && !other.paused) other.pause();
    });
  };
}
