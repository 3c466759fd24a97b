/** A sound may end a little later than was measured. */
const TAIL_MS = 80;

/** Ready when the sound was heard, or cut at its length; aborted it falls silent at once. */
export async function playRecording(sound: Blob, ms: number, signal: AbortSignal): Promise<void> {
  const address = URL.createObjectURL(sound);
  const audio = new Audio(address);
  const heard = Promise.withResolvers<void>();
  audio.addEventListener('ended', () => heard.resolve());
  audio.addEventListener('error', () => heard.reject(audio.error));
  signal.addEventListener('abort', () => heard.resolve(), { once: true });
  let timer: ReturnType<typeof setTimeout> | undefined;
  audio.addEventListener('playing', () => {
    timer = setTimeout(heard.resolve, ms + TAIL_MS);
  });
  try {
    await Promise.all([audio.play(), heard.promise]);
  } finally {
    clearTimeout(timer);
    audio.pause();
    URL.revokeObjectURL(address);
  }
}
