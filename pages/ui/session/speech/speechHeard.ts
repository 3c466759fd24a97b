import { createObservable, type Observable } from '../../../../src/state/observable';

const voices = createObservable(0);

/** How many texts are being read aloud in this page, so that whatever else sounds can wait. */
export const speechHeard: Observable<number> = { get: voices.get, subscribe: voices.subscribe };

/** Returns its end. */
export function beginSpeech(): () => void {
  voices.set(voices.get() + 1);
  return () => voices.set(voices.get() - 1);
}
