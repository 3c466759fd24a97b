/*
 * Plays a reading from either of two sources, sound that came with a reply or a text for the
 * speaker it was given, and reports both alike through `onWord`. Each call begins a run, which
 * ends the one before it. Whatever a run takes hold of is registered with `onEnd`, so finishing,
 * stopping and failing all clean up the same way. A release registered after the end would never
 * be called, hence the checks of `isOver` after each wait.
 */
import { bytesOfBase64 } from '../../../../src/bytes/base64';
import type { SpeakReply } from '../../../../src/speech/speakRequest';
import { withTimeout } from '../../../../src/state/withTimeout';
import { holdOutput } from '../audioOutput';
import { UNPLAYABLE } from './speechErrors';
import { beginSpeech } from './speechHeard';
import { createSpeechRuns, type OnWord, type SpeechRun } from './speechRuns';
import type { Speaker, SpeechRequest } from './systemSpeaker';
import { wordAtTime, wordStartTimes } from './wordTimes';

/** Sound that is there already, or a text for a voice of the system. */
export type SpeechSource = SpeakReply | { readonly browser: SpeechRequest };

/**
 * `play` also resolves when its run was stopped or replaced while it was still getting ready, so a
 * caller has to ask `playing` to know whether sound goes on.
 */
export interface SpeechPlayer {
  /**
   * Ready when sound has begun. `weights` tell how long each word takes to say, for sound that comes
   * without times.
   */
  play(source: SpeechSource, weights: readonly number[], onWord: OnWord): Promise<void>;
  stop(): void;
  playing(): boolean;
}

/**
 * Applies to each step by itself, so a suspended output may take up to 3 seconds in all.
 */
const STEP_TIMEOUT_MS = 1500;
// no-i18n: written to the log
const STEPS = { open: '打开声音输出', decode: '解码朗读音频' };

async function decode(context: AudioContext, audio: string): Promise<AudioBuffer> {
  const bytes = bytesOfBase64(audio);
  if (context.state === 'suspended') {
    await withTimeout(context.resume(), STEP_TIMEOUT_MS, STEPS.open);
  }
  return withTimeout(context.decodeAudioData(bytes.buffer), STEP_TIMEOUT_MS, STEPS.decode);
}

export function createSpeechPlayer({
  audioContext,
  browser,
}: {
  /** The page's sound output. */
  readonly audioContext: () => AudioContext;
  readonly browser: Speaker | null;
}): SpeechPlayer {
  const runs = createSpeechRuns();

  function playSound(
    context: AudioContext,
    buffer: AudioBuffer,
    starts: readonly number[],
    run: SpeechRun,
  ) {
    const sound = context.createBufferSource();
    sound.buffer = buffer;
    sound.connect(context.destination);
    // Covers the natural end; the release below covers a stop.
    sound.onended = run.end;
    sound.start();
    run.onEnd(beginSpeech());
    const startedAt = context.currentTime;
    let frame = 0;
    run.onEnd(() => {
      cancelAnimationFrame(frame);
      // `stop` makes the source fire its ended event as well, and by then the run is over.
      sound.onended = null;
      sound.stop();
    });
    const follow = () => {
      run.say(wordAtTime(starts, (context.currentTime - startedAt) * 1000));
      // The listener may have stopped the run from within `say`. The frame was cancelled then, so
      // asking for another would go on for nothing.
      if (run.isOver()) return;
      frame = requestAnimationFrame(follow);
    };
    follow();
  }

  async function playReply(reply: SpeakReply, weights: readonly number[], run: SpeechRun) {
    try {
      const context = audioContext();
      // Held before decoding starts, so the output is kept through the wait and let go on every
      // way out.
      run.onEnd(holdOutput(context));
      const buffer = await decode(context, reply.audio);
      if (run.isOver()) return;
      const starts = wordStartTimes(reply, weights, buffer.duration * 1000);
      playSound(context, buffer, starts, run);
    } catch (cause) {
      if (run.isOver()) return;
      // Ends the run first, so the listener has its -1 before the promise rejects.
      run.end();
      throw new Error(UNPLAYABLE, { cause });
    }
  }

  async function playInBrowser(request: SpeechRequest, run: SpeechRun) {
    if (!browser) {
      run.end();
      throw new Error(UNPLAYABLE);
    }
    // When the speaker ends by itself its own run is already gone, so this stop does nothing then.
    run.onEnd(browser.stop);
    try {
      await browser.speak(request, (word) => (word < 0 ? run.end() : run.say(word)));
      // Speech may be over by the time the promise resolves. Counting it then would leave
      // `speechHeard` too high for good.
      if (!run.isOver()) run.onEnd(beginSpeech());
    } catch (error) {
      run.end();
      throw error;
    }
  }

  return {
    play(source, weights, onWord) {
      const run = runs.begin(onWord);
      return 'browser' in source
        ? playInBrowser(source.browser, run)
        : playReply(source, weights, run);
    },
    stop: runs.stop,
    playing: runs.isRunning,
  };
}
