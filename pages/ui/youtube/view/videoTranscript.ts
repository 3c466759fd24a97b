import type { Bridge } from '../../../../src/bridge/channels';
import type { Cue } from '../../../../src/core/cue';
import type { VideoTranscribeStatus } from '../../../../src/reader/records';
import type { WritableObservable } from '../../../../src/state/observable';
import { isTranscribing } from '../../../../src/transcription/jobStatus';
import type { ViewState } from './viewState';

/** Has what is said in the video written down on this machine. */
export interface VideoTranscript {
  /** Looks whether there is one from earlier, and studies it if `canUse`. */
  look(canUse: boolean): Promise<void>;
  /** Studies the finished one. */
  use(): void;
  start(): void;
  stop(): void;
}

export function createVideoTranscript({
  reader,
  state,
  spokenLang,
  onLines,
  onFailure,
}: {
  readonly reader: Pick<
    Bridge['reader'],
    'ytTranscript' | 'ytCues' | 'ytStart' | 'ytStop' | 'onYtTranscript'
  >;
  readonly state: WritableObservable<ViewState>;
  /** What is spoken in it, where its captions tell. */
  readonly spokenLang: () => string | null;
  /** The finished transcript of the video that is shown. */
  readonly onLines: (cues: readonly Cue[]) => void;
  readonly onFailure: (reason: string) => void;
}): VideoTranscript {
  async function load() {
    const id = state.get().watchId;
    if (id === null) return;
    const cues = await reader.ytCues(id).catch(() => null);
    if (cues?.length && state.get().watchId === id) onLines(cues);
  }

  function take(status: VideoTranscribeStatus) {
    state.patch({ transcript: status });
  }

  const ask = (id: string) =>
    reader.ytTranscript(id, spokenLang()).catch(() => ({ state: 'none' }) as const);

  reader.onYtTranscript(async ({ id, status }) => {
    if (id !== state.get().watchId) return;
    take(status);
    if (status.state === 'done') void load();
    if (status.state === 'failed') onFailure(status.reason);
    if (status.state !== 'failed' && status.state !== 'stopped') return;
    // One from before is still there when it couldn't be made anew.
    const kept = await ask(id);
    if (kept.state === 'done' && state.get().transcript === status) take(kept);
  });

  async function start() {
    const { watchId: id, title, transcript } = state.get();
    if (id === null || isTranscribing(transcript)) return;
    take({ state: 'queued', step: 'download', percent: 0, etaSec: null });
    try {
      await reader.ytStart(id, title, spokenLang());
    } catch (error) {
      console.error('[Tessaline] 视频没开始转写：', error);
      if (state.get().watchId === id) take({ state: 'failed', percent: 0, reason: '' });
    }
  }

  return {
    async look(canUse) {
      const id = state.get().watchId;
      if (id === null) return;
      const status = await ask(id);
      if (state.get().watchId !== id) return;
      // What the host tells of its work is newer.
      if (['none', 'done'].includes(state.get().transcript.state)) take(status);
      if (canUse && status.state === 'done') await load();
    },
    use: () => void load(),
    start: () => void start(),
    stop() {
      const id = state.get().watchId;
      if (id === null) return;
      reader.ytStop(id).catch((error) => console.error('[Tessaline] 视频的转写没停下：', error));
    },
  };
}
