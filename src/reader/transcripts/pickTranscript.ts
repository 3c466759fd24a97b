import { primaryLanguage } from '../languagesOfFeeds';
import type { TranscriptRef } from '../records';

export type TranscriptFormat = 'srt' | 'vtt' | 'json';

const FORMATS: readonly (readonly [TranscriptFormat, RegExp])[] = [
  ['srt', /subrip|srt/i],
  ['vtt', /vtt/i],
  ['json', /json/i],
];

/** Undefined for texts without times. */
export const transcriptFormatOf = (type: string): TranscriptFormat | undefined =>
  FORMATS.find(([, pattern]) => pattern.test(type))?.[0];

const firstOfBestFormat = (refs: readonly TranscriptRef[]) =>
  FORMATS.map(([format]) => refs.find(({ type }) => transcriptFormatOf(type) === format)).find(
    (ref) => ref !== undefined,
  );

/**
 * The one transcript that an episode can be studied with, or null. Of several languages the show's
 * own comes first, which is also that of transcripts that name none.
 */
export function pickTranscript(
  refs: readonly TranscriptRef[],
  showLanguage = '',
): TranscriptRef | null {
  const own = refs.filter(
    ({ language }) => primaryLanguage(language ?? showLanguage) === primaryLanguage(showLanguage),
  );
  return firstOfBestFormat(own) ?? firstOfBestFormat(refs) ?? null;
}
