/** Runs a task that nobody waits for. To be aborted is one of its ordinary ends. */
export function inBackground(
  signal: AbortSignal,
  task: (signal: AbortSignal) => Promise<unknown>,
): void {
  task(signal).catch((error: unknown) => {
    if (!signal.aborted) console.error('[Tessaline]', error);
  });
}
