/** Runs at once; what is asked for within the gap after it runs once more, together, at its end. */
export function atMostEvery(gapMs: number, run: () => void): () => void {
  let isResting = false;
  let isWanted = false;
  function runNow() {
    isWanted = false;
    isResting = true;
    setTimeout(() => {
      isResting = false;
      if (isWanted) runNow();
    }, gapMs);
    run();
  }
  return () => {
    if (isResting) isWanted = true;
    else runNow();
  };
}
