/*
 * Reads a text aloud with a voice of the system and tells which word is being said. A request
 * waits for the list of voices, picks one, cuts the text into chunks and queues them all, and its
 * promise settles at the first start, failure or stop. After that only `onWord` tells how it goes
 * on. All requests of one speaker share its runs, so a new one silences the last.
 */
import type { SpokenWord } from '../../../../src/speech/speakRequest';
import {
  pickJapaneseVoice,
  pickSpeechVoice,
  VOICE_SPEED,
} from '../../../../src/speech/voiceAndSpeed';
import { SYSTEM_VOICE_WAIT_MS } from '../../../../src/speech/voiceTimeLimits';
import { getSpeechSynthesis, makeUtterance } from './platformSpeech';
import { BROKEN, CUT_OFF, NO_SPEECH, NO_VOICE, NOT_BEGUN } from './speechErrors';
import { createSpeechRuns, type OnWord } from './speechRuns';
import { splitForSpeech } from './splitForSpeech';
import { wordAt } from './wordTimes';

export interface SpeechRequest {
  readonly text: string;
  readonly words: readonly SpokenWord[];
  /** A language tag; Japanese when absent. */
  readonly lang?: string;
}

export interface Speaker {
  /** Ready when speech has begun; fails with a text for the learner. */
  speak(request: SpeechRequest, onWord: OnWord): Promise<void>;
  stop(): void;
  playing(): boolean;
}

/**
 * Only what is used here, so that a small object can stand in for the browser's synthesis.
 */
export type Synthesis = Pick<
  SpeechSynthesis,
  'getVoices' | 'speak' | 'cancel' | 'addEventListener' | 'removeEventListener'
>;

export interface SystemSpeakerOptions {
  readonly synth?: () => Synthesis | null;
  readonly utterance?: (text: string) => SpeechSynthesisUtterance;
  /** Empty for the best voice there is. */
  readonly voiceName?: () => string;
  /**
   * How long to wait for the list of voices when it is empty at first.
   */
  readonly voicesTimeoutMs?: number;
  /**
   * Runs only until the first chunk starts, and doesn't limit how long the reading takes.
   */
  readonly startTimeoutMs?: number;
}

/** This machine can't read the text at all. */
export class NoVoiceError extends Error {}

const LOCAL_LIMIT = 200;
/** Voices from the network break off in longer texts. */
const ONLINE_LIMIT = 80;

/** Browsers load their voices on the first question for them. */
async function loadVoices(synthesis: Synthesis, timeoutMs: number) {
  const voices = synthesis.getVoices();
  if (voices.length > 0) return voices;
  await new Promise<void>((resolve) => {
    const finish = () => {
      clearTimeout(timer);
      synthesis.removeEventListener('voiceschanged', finish);
      resolve();
    };
    const timer = setTimeout(finish, timeoutMs);
    // Whichever comes first, event or timer, undoes the other.
    synthesis.addEventListener('voiceschanged', finish);
  });
  // May still be empty after the timeout, and the request then fails for want of a voice.
  return synthesis.getVoices();
}

function failureText({ error }: SpeechSynthesisErrorEvent): string {
  const isCutOff = error === 'interrupted' || error === 'canceled';
  return isCutOff ? CUT_OFF : BROKEN;
}

/** Reads with a voice of the system. */
export function createSystemSpeaker({
  synth = getSpeechSynthesis,
  utterance = makeUtterance,
  voiceName = () => '',
  voicesTimeoutMs = 1500,
  startTimeoutMs = SYSTEM_VOICE_WAIT_MS,
}: SystemSpeakerOptions = {}): Speaker {
  const runs = createSpeechRuns();

  return {
    async speak({ text, words, lang }, onWord) {
      // Comes before the checks, so the earlier reading falls silent even if this one can't begin.
      runs.stop();
      const synthesis = synth();
      if (!synthesis) throw new NoVoiceError(NO_SPEECH);
      const run = runs.begin(onWord);
      const voices = await loadVoices(synthesis, voicesTimeoutMs);
      // Another request or a stop came during the wait. That is no failure, so the promise just
      // resolves.
      if (run.isOver()) return;
      // The voice setting counts only for Japanese, that is, without a `lang`.
      const voice = lang ? pickSpeechVoice(voices, lang) : pickJapaneseVoice(voices, voiceName());
      if (!voice) {
        run.end();
        throw new NoVoiceError(NO_VOICE);
      }
      const chunks = splitForSpeech(text, voice.localService ? LOCAL_LIMIT : ONLINE_LIMIT);
      if (chunks.length === 0) {
        run.end();
        return;
      }

      await new Promise<void>((resolve, reject) => {
        let isSaid = false;
        const begun = () => {
          clearTimeout(timer);
          resolve();
        };
        const fail = (message: string) => {
          if (run.isOver()) return;
          // Must come before `run.end`, whose release resolves the promise: the first of the two
          // wins.
          reject(new Error(message)); // changes nothing once speech has begun
          run.end();
        };
        const timer = setTimeout(() => fail(NOT_BEGUN), startTimeoutMs);
        // Resolves for a request that is stopped before it starts, which would otherwise stay
        // pending. Cancelling may fire errors for the chunks that are left, and `fail` ignores
        // them because the run is over.
        run.onEnd(() => {
          begun();
          if (!isSaid) synthesis.cancel();
        });

        const queue = chunks.map((chunk) => {
          const spoken = utterance(chunk.text);
          spoken.voice = voice;
          spoken.lang = voice.lang;
          spoken.rate = VOICE_SPEED;
          spoken.onstart = begun;
          spoken.onboundary = ({ name, charIndex }) => {
            // `charIndex` counts within the chunk, while words are placed in the whole text: index
            // 0 in a chunk with offset 201 is position 201.
            if (name === 'word') run.say(wordAt(words, chunk.offset + charIndex));
          };
          spoken.onerror = (event) => fail(failureText(event));
          return spoken;
        });
        const last = queue.at(-1);
        if (last) {
          last.onend = () => {
            // Set before the run ends, so that its release has nothing to cancel.
            isSaid = true;
            run.end();
          };
        }
        // Kept until they are over: browsers forget to tell the end of utterances that nobody holds.
        run.onEnd(() => void queue.splice(0));
        // Queued all at once; the browser says them in this order, so the end of the last is the
        // end of the text.
        for (const spoken of queue) synthesis.speak(spoken);
      });
    },
    stop: runs.stop,
    playing: runs.isRunning,
  };
}
