import { cuesToSrt, cuesToVtt } from '../../../src/core/subtitles';
import { loadTraditional } from '../../../src/i18n';
import {
  baseLang,
  type CueOptions,
  LONG_PAUSE_ENDS_LINE_MS,
  LONGEST_KOREAN_LINE,
  PAUSE_ENDS_LINE_MS,
  type SpeechSegment,
  type TimedWord,
  wordsToCues,
} from '../lines';
import type { EngineKind } from './modelOfLanguage';
import type { TranscriptTexts } from './recogniser';

/** What a platform's recogniser puts out, in milliseconds. */
export interface RecognisedWords {
  readonly words: readonly TimedWord[];
  readonly speech: readonly SpeechSegment[];
}

/** These leave wide gaps between the characters of one word. */
const WIDE_GAPS: readonly EngineKind[] = ['sensevoice', 'parakeetZh', 'granite'];

const fluidCueOptions = (engine: EngineKind, language: string): CueOptions => ({
  leadMs: 0,
  pauseMs: WIDE_GAPS.includes(engine) ? LONG_PAUSE_ENDS_LINE_MS : PAUSE_ENDS_LINE_MS,
  ...(baseLang(language) === 'ko' && { maxChars: LONGEST_KOREAN_LINE }),
});

/**
 * Converts the words in one go, so that phrases of several words are found, and cuts the result
 * back into the words.
 */
function hantWords(
  words: readonly TimedWord[],
  convert: (text: string) => string,
): readonly TimedWord[] {
  const whole = words.map(({ text }) => text).join('');
  const converted = convert(whole);
  if (converted.length !== whole.length) {
    return words.map((word) => ({ ...word, text: convert(word.text) }));
  }
  let at = 0;
  return words.map((word) => {
    const begin = at;
    at += word.text.length;
    return { ...word, text: converted.slice(begin, at) };
  });
}

export async function cuesFromFluid(
  { words, speech }: RecognisedWords,
  language: string,
  hant: boolean,
  engine: EngineKind,
): Promise<TranscriptTexts> {
  const written = hant ? hantWords(words, await loadTraditional()) : words;
  const options = fluidCueOptions(engine, language);
  const cues = wordsToCues(written, speech, language, undefined, options);
  return { srt: cuesToSrt(cues), vtt: cuesToVtt(cues) };
}
