/**
 * Sends an element's sound through the page's audio output, which has to run for a film to go on.
 * The output is made for the first film: one that runs keeps the machine's sound awake.
 */
export function routeSound(media: HTMLMediaElement, getOutput: () => AudioContext): void {
  // Without it, the sound of an address outside this page's origin would be silence.
  media.crossOrigin ??= 'anonymous';
  let output: AudioContext | undefined;
  media.addEventListener('play', () => {
    if (!output) {
      output = getOutput();
      // An element can be routed once in its life.
      output.createMediaElementSource(media).connect(output.destination);
    }
    void output.resume();
  });
}
