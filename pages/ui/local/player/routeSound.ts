/**
 * Sends an element's sound through the page's audio output, which must run for the film to go on.
 * An element can be routed once in its life. Returns the undo.
 */
export function routeSound(media: HTMLMediaElement, output: AudioContext): () => void {
  // Without it, the sound of an address outside this page's origin would be silence.
  media.crossOrigin ??= 'anonymous';
  const source = output.createMediaElementSource(media);
  source.connect(output.destination);
  const resume = () => void output.resume();
  media.addEventListener('play', resume);
  resume();
  return () => {
    media.removeEventListener('play', resume);
    source.disconnect();
  };
}
