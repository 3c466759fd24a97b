/** Half of a frame: the page stays free for everything else. */
const SLICE_MS = 8;

const nextTurn = () => new Promise((resolve) => setTimeout(resolve));

/**
 * Does something for every index below `count` without ever holding up the page for long. Begins
 * at `first` and comes to those before it at last.
 */
export async function inSlices(
  count: number,
  first: number,
  work: (index: number) => void,
  onSlice: () => void,
  signal: AbortSignal,
): Promise<void> {
  const start = Math.max(0, first);
  let sliceEnd = performance.now() + SLICE_MS;
  for (let done = 0; done < count; done++) {
    work((start + done) % count);
    if (performance.now() < sliceEnd) continue;
    onSlice();
    await nextTurn();
    signal.throwIfAborted();
    sliceEnd = performance.now() + SLICE_MS;
  }
}
