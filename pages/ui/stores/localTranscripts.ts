import { createObservable, type Observable } from '../../../src/state/observable';
import type { TranscribeJobStatus } from '../../../src/transcription/jobStatus';

/** The host's side of transcribing local files. */
export interface LocalTranscriber {
  localTranscript(path: string): Promise<TranscribeJobStatus>;
  /** Returns its undo. */
  onLocalTranscript(
    listener: (change: { readonly path: string; readonly status: TranscribeJobStatus }) => void,
  ): () => void;
  transcribeLocal(path: string): Promise<void>;
  stopLocal(path: string): Promise<void>;
}

/** The status of each local file that a screen has asked for. */
export interface LocalTranscripts extends Observable<ReadonlyMap<string, TranscribeJobStatus>> {
  /** Screens that show files tell their paths; each is asked for once. */
  want(paths: readonly string[]): void;
  /** Asks again about a finished one: the learner may want another language by now. */
  check(path: string): Promise<void>;
  start(path: string): Promise<void>;
  stop(path: string): Promise<void>;
  /** Returns its undo. */
  onTranscriptDone(listener: (path: string) => void): () => void;
}

export function createLocalTranscripts(host: LocalTranscriber): LocalTranscripts {
  const statuses = createObservable<ReadonlyMap<string, TranscribeJobStatus>>(new Map());
  const asked = new Set<string>();
  const doneListeners = new Set<(path: string) => void>();
  let isFollowing = false;

  const put = (path: string, status: TranscribeJobStatus) =>
    statuses.set(new Map(statuses.get()).set(path, status));

  function follow() {
    if (isFollowing) return;
    isFollowing = true;
    host.onLocalTranscript(({ path, status }) => {
      put(path, status);
      if (status.state === 'done') for (const listener of [...doneListeners]) listener(path);
    });
  }

  async function ask(path: string) {
    const before = statuses.get().get(path);
    try {
      const status = await host.localTranscript(path);
      // What the host has told meanwhile is newer.
      if (statuses.get().get(path) === before) put(path, status);
    } catch {
      asked.delete(path); // the next screen tries again
    }
  }

  return {
    get: statuses.get,
    subscribe: statuses.subscribe,
    want(paths) {
      follow();
      for (const path of paths) {
        if (asked.has(path)) continue;
        asked.add(path);
        void ask(path);
      }
    },
    async check(path) {
      follow();
      const state = statuses.get().get(path)?.state;
      // The host would tell of the transcript from before, and no more why there is no new one.
      if (state !== 'failed' && state !== 'stopped') await ask(path);
    },
    async start(path) {
      follow();
      const before = statuses.get().get(path);
      const isUnfinished = before?.state === 'stopped' || before?.state === 'failed';
      const percent = isUnfinished ? before.percent : 0;
      put(path, { state: 'queued', step: 'transcribe', percent, etaSec: null });
      try {
        await host.transcribeLocal(path);
      } catch (error) {
        // The host has no such job, and will tell nothing of it.
        put(path, { state: 'failed', percent, reason: '' });
        throw error;
      }
    },
    stop: (path) => host.stopLocal(path),
    onTranscriptDone(listener) {
      follow();
      doneListeners.add(listener);
      return () => doneListeners.delete(listener);
    },
  };
}
