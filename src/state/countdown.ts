/** Tells the seconds that are left, the first time at once. Returns its undo. */
export function startCountdown(
  seconds: number,
  onTick: (left: number) => void,
  onDone: () => void,
): () => void {
  let left = seconds;
  const timer = setInterval(() => {
    left--;
    if (left > 0) onTick(left);
    else {
      clearInterval(timer);
      onDone();
    }
  }, 1000);
  onTick(left);
  return () => clearInterval(timer);
}
