/*
 * Gets the local speech model ready in the background, first after half a minute and then at
 * ten-minute intervals. Each turn reads the settings afresh, so a later one picks up a changed
 * study language. The load runs through the job queue, and the set of warmed kinds is shared by
 * the turns.
 */
import type { PrepSettings } from './prepSettings';
import type { Holder, JobQueue } from './queue';
import { localEngineOf, type TranscriptionDeps, transcribeLanguage } from './transcription';
import { waitsForPower } from './waitsForPower';

interface WarmUpDeps {
  readonly transcription: TranscriptionDeps;
  readonly queue: JobQueue;
  readonly holder: Holder;
  readonly settings: () => PrepSettings;
  readonly onBattery: () => boolean;
}

const FIRST_MS = 30_000;
const EVERY_MS = 600_000;

/**
 * Loads the model of the study language ahead of its use, so that the first transcription begins at
 * once. Answers its end.
 */
export function startWarmUp(deps: WarmUpDeps): () => void {
  const { transcription, queue, holder, settings, onBattery } = deps;
  const { recogniser, platform } = transcription;
  if (!recogniser) return () => {};
  const warmed = new Set<string>();
  const stop = new AbortController();

  async function warm() {
    const { autoPrep } = settings();
    const kind = localEngineOf(transcribeLanguage(settings()), platform);
    if (!recogniser || !kind || warmed.has(kind) || waitsForPower(settings(), onBattery)) return;
    if (!autoPrep && !(await recogniser.installed(kind))) return;
    // Marked before the wait in the queue, so that a turn which comes while the load is pending
    // doesn't queue it again.
    warmed.add(kind);
    try {
      await queue(stop.signal, () =>
        holder.holding(
          { kind: 'model', key: `model:${kind}`, title: '', since: Date.now() },
          () => {},
          () => recogniser.prepare(kind, stop.signal),
        ),
      );
    } catch {
      // A later turn tries again.
      warmed.delete(kind);
    }
  }
  const timers = [setTimeout(warm, FIRST_MS), setInterval(warm, EVERY_MS)];
  for (const timer of timers) timer.unref();
  return () => {
    stop.abort();
    // In Node clearInterval ends a timeout too, so one loop serves both timers.
    for (const timer of timers) clearInterval(timer);
  };
}
