import { pickSpeechVoice } from '../../../../src/speech/voiceAndSpeed';
import { SYSTEM_VOICE_WAIT_MS } from '../../../../src/speech/voiceTimeLimits';
import { getSpeechSynthesis, makeUtterance } from './platformSpeech';
import { splitForSpeech } from './splitForSpeech';
import type { Synthesis } from './systemSpeaker';

/** Reads one line after the other with a voice of the system. */
export interface LineSpeaker {
  /** The system has a voice for the language. */
  canSpeak(): boolean;
  /** Says this in place of anything else. `done` hears whether it was said, unless it was replaced. */
  speak(text: string, rate: number, done: (isSaid: boolean) => void): void;
  stop(): void;
}

export interface LineSpeakerOptions {
  /** A language tag. */
  readonly locale: () => string;
  readonly synth?: () => Synthesis | null;
  readonly utterance?: (text: string) => SpeechSynthesisUtterance;
}

export function createLineSpeaker({
  locale,
  synth = getSpeechSynthesis,
  utterance = makeUtterance,
}: LineSpeakerOptions): LineSpeaker {
  /** Kept until they are over: browsers forget to tell the end of utterances that nobody holds. */
  let current: readonly SpeechSynthesisUtterance[] = [];
  // Asked again every time, since systems load their voices late.
  const findVoice = () => pickSpeechVoice(synth()?.getVoices() ?? [], locale());

  return {
    canSpeak: () => findVoice() !== undefined,
    speak(text, rate, done) {
      const synthesis = synth();
      const voice = findVoice();
      synthesis?.cancel();
      const parts = splitForSpeech(text).map((part) => utterance(part.text));
      current = parts;
      const timer = setTimeout(() => finish(false), SYSTEM_VOICE_WAIT_MS);
      const hold = () => clearTimeout(timer);
      function finish(isSaid: boolean) {
        hold();
        if (current !== parts) return;
        current = [];
        done(isSaid);
      }
      if (!synthesis || parts.length === 0) {
        queueMicrotask(() => finish(synthesis !== null));
        return;
      }
      for (const part of parts) {
        part.lang = locale();
        part.voice = voice ?? null;
        part.rate = rate;
        part.onstart = hold;
        part.onerror = () => finish(false);
        if (part === parts.at(-1)) part.onend = () => finish(true);
        synthesis.speak(part);
      }
    },
    stop() {
      if (current.length === 0) return;
      current = [];
      synth()?.cancel();
    },
  };
}
