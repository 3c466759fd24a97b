import { lazy } from '../../../src/state/lazy';

/** What plays next mostly follows soon, and then sounds at once. */
const REST_AFTER_MS = 10_000;

/** The page's one way to make sounds of its own. */
export const audioOutput = lazy(() => new AudioContext());

/** Per output, how many use it, and the timer that will suspend it. */
const uses = new WeakMap<
  BaseAudioContext,
  { count: number; rest?: ReturnType<typeof setTimeout> }
>();

/**
 * Runs the output until the use has ended, and some seconds longer for what is short. One that runs
 * keeps the machine's sound and an idle window busy. Returns the end of the use.
 */
export function holdOutput(output: AudioContext): () => void {
  const use = uses.get(output) ?? { count: 0 };
  uses.set(output, use);
  use.count += 1;
  clearTimeout(use.rest);
  // Also where it still says that it runs: it may just be going to rest.
  output.resume().catch(() => undefined);
  let isOver = false;
  return () => {
    if (isOver) return;
    isOver = true;
    use.count -= 1;
    if (use.count > 0) return;
    use.rest = setTimeout(() => void output.suspend().catch(() => undefined), REST_AFTER_MS);
  };
}

/** For a sound that is over before the output rests again. */
export const wakeOutput = (output: AudioContext): void => holdOutput(output)();
