/*
 * Turns a spoken line into a stored take and plays stored takes back. A recording opens the
 * microphone, passes each loudness level to a voice gate, waits for one promise that the learner,
 * the limit, the capture or an abort can settle, then trims the length and saves. Recording and
 * playing share one AbortController, so starting either cancels the one before it. The errors
 * caught on the way are logged and answered as values, so callers read the result.
 */
import type { Bridge } from '../../../../src/bridge/channels';
import type { ShadowTake } from '../../../../src/bridge/channels/shadow';
import {
  captureSound,
  closeMicrophone,
  openMicrophone,
  SOUND_TYPE,
  type SoundCapture,
} from './microphone';
import { playRecording } from './playRecording';
import { SHORTEST_RECORDING_MS } from './recordingLength';
import { createVoiceGate, sampleLevels } from './voiceLoudness';
import { deniedText, type RecordingProblem } from './whyNotRecorded';

export type Recording =
  /** Without a take it was too short. */
  | { readonly ok: true; readonly take: ShadowTake | null }
  | { readonly ok: false; readonly problem: RecordingProblem; readonly text?: string };

/** Records the learner saying a line, and plays what was recorded. It does one thing at a time. */
export interface ShadowRecorder {
  /** The sentence's key is stored with the take. */
  record(
    sentence: string,
    maxMs: number,
    onLevel: (level: number, elapsedMs: number) => void,
  ): Promise<Recording>;
  /** Ends the recording, and keeps it. */
  stop(): void;
  /** True when it was heard to its end. */
  play(key: string, ms: number): Promise<boolean>;
  /** Drops the recording and silences what plays. */
  halt(): void;
  /** The kept takes of a sentence, the oldest first. */
  list(sentence: string): Promise<readonly ShadowTake[]>;
}

/** Tells the takes of a sentence apart. */
const takeKeyOf = (sentence: string, time: number) =>
  `${sentence}#${Math.max(0, Math.round(time)).toString(36)}`;

const problem = (name: RecordingProblem): Recording => ({ ok: false, problem: name });

const denied = (): Recording => ({
  ok: false,
  problem: 'mic-denied',
  text: deniedText(),
});

const NO_MICROPHONE: readonly unknown[] = [
  'NotFoundError',
  'NotReadableError',
  'OverconstrainedError',
];

/**
 * An error that is no DOMException gets an empty name, matches nothing and ends as 'failed'.
 */
function problemOfOpening(error: unknown): Recording {
  const name = error instanceof DOMException ? error.name : '';
  if (name === 'NotAllowedError') return denied();
  return problem(NO_MICROPHONE.includes(name) ? 'mic-missing' : 'failed');
}

export function createShadowRecorder(
  store: Pick<Bridge['shadow'], 'mic' | 'save' | 'list' | 'load'>,
): ShadowRecorder {
  /** Each recording and each play ends the one before it. */
  let run = new AbortController();
  // Does nothing until a recording puts its own resolver here; once that promise is settled,
  // another call changes nothing.
  let stop = () => {};

  // The abort runs its listeners at once, so the earlier wait is settled before the new signal
  // exists. The earlier call still holds its own signal and sees that it was cancelled.
  function begin(): AbortSignal {
    run.abort();
    run = new AbortController();
    return run.signal;
  }

  async function open(): Promise<MediaStream | Recording> {
    try {
      // The inner await keeps a rejected getUserMedia inside this try; without it the error would
      // escape the catch.
      return (await store.mic()) === 'granted' ? await openMicrophone() : denied();
    } catch (error) {
      console.warn('[Tessaline] 跟读开不了麦克风：', error);
      return problemOfOpening(error);
    }
  }

  // The bytes hold the whole sound, silence at the end included. The trimmed ms stored beside them
  // is what later tells the player where to cut.
  async function save(sentence: string, blob: Blob, ms: number, levels: readonly number[]) {
    const key = takeKeyOf(sentence, Date.now());
    const bytes = new Uint8Array(await blob.arrayBuffer());
    return store.save(key, sentence, bytes, ms, levels);
  }

  return {
    async record(sentence, maxMs, onLevel) {
      const signal = begin();
      const ended = Promise.withResolvers<void>();
      // Set before the microphone opens, so a stop during the permission question is kept and the
      // wait below passes at once.
      stop = ended.resolve;
      signal.addEventListener('abort', () => ended.resolve(), { once: true });

      const stream = await open();
      // An 'ok' field tells a failed opening from a stream. A stream that arrives after an abort
      // goes on, so that it is closed below.
      if ('ok' in stream) return signal.aborted ? problem('cancelled') : stream;
      // It only finds the voice: no silence ends the recording, but the learner or the limit.
      const gate = createVoiceGate();
      const levels: number[] = [];
      let totalMs = 0;
      let sound: SoundCapture;
      try {
        sound = captureSound(stream, {
          onLevel(level, ms) {
            levels.push(level);
            totalMs = ms;
            gate.feed(level, ms);
            onLevel(level, ms);
            if (ms >= maxMs) ended.resolve();
          },
          onEnd: ended.resolve,
        });
      } catch (error) {
        console.warn('[Tessaline] 跟读录不了：', error);
        closeMicrophone(stream);
        return problem('unsupported');
      }
      await ended.promise;
      // Waits for the recorder's last data, so the blob is complete before the tracks are stopped.
      const blob = await sound.finish();
      closeMicrophone(stream);

      // Checked after the cleanup, so a cancelled recording releases the microphone too.
      if (signal.aborted) return problem('cancelled');
      // Without a meter each level is 0, and a gate that heard nothing proves nothing.
      if (sound.hasMeter && !gate.hasVoice()) return problem('nosound');
      // A voice last heard at 90 ms gives 290, under the shortest 300, so there is no take. Last
      // heard at 1000 ms of 3000 it gives 1200.
      const ms = gate.trimToVoice(totalMs);
      if (ms < SHORTEST_RECORDING_MS || blob.size === 0) return { ok: true, take: null };
      try {
        return { ok: true, take: await save(sentence, blob, ms, sampleLevels(levels, ms)) };
      } catch (error) {
        console.warn('[Tessaline] 跟读录音没存上：', error);
        return problem('failed');
      }
    },
    stop: () => stop(),
    async play(key, ms) {
      const signal = begin();
      const bytes = await store.load(key).catch((error: unknown) => {
        console.warn('[Tessaline] 跟读录音读不出来：', error);
        return null;
      });
      if (!bytes || signal.aborted) return false;
      try {
        await playRecording(new Blob([new Uint8Array(bytes)], { type: SOUND_TYPE }), ms, signal);
        // An abort also lets the playback end without an error, so the signal has to tell the two
        // apart.
        return !signal.aborted;
      } catch (error) {
        console.warn('[Tessaline] 跟读录音放不了：', error);
        return false;
      }
    },
    halt: () => run.abort(),
    // A failed read looks the same to the caller as a sentence without takes.
    async list(sentence) {
      try {
        return await store.list(sentence);
      } catch (error) {
        console.warn('[Tessaline] 跟读录音列不出来：', error);
        return [];
      }
    },
  };
}
