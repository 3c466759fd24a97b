import { holdOutput } from '../../../session';

/**
 * Sends an element's sound through the page's audio output, which has to run for a film to go on,
 * also while it waits for data. The output is made for the first film.
 */
export function routeSound(media: HTMLMediaElement, getOutput: () => AudioContext): void {
  // Without it, the sound of an address outside this page's origin would be silence.
  media.crossOrigin ??= 'anonymous';
  let output: AudioContext | undefined;
  let letGo: (() => void) | undefined;
  media.addEventListener('play', () => {
    if (!output) {
      output = getOutput();
      // An element can be routed once in its life.
      output.createMediaElementSource(media).connect(output.destination);
    }
    letGo ??= holdOutput(output);
  });
  // Another file ends the one before without a pause.
  for (const end of ['pause', 'emptied', 'error']) {
    media.addEventListener(end, () => {
      letGo?.();
      letGo = undefined;
    });
  }
}
