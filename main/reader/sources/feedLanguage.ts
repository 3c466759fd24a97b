import { languageNameOf, primaryLanguage } from '../../../src/reader/languageNames';
import type { Feed } from '../../../src/reader/records';

const SAMPLE_TITLES = 8;

/** Enough of a feed to guess its language by. */
export const languageSample = ({ title, description, items }: Feed): string =>
  [title, description, ...items.slice(0, SAMPLE_TITLES).map((item) => item.title)].join('\n');

/** The name of a feed's language; null when it is the one studied, or unknown. */
export function otherLanguageName(language: string | null, study: string): string | null {
  if (!language || language === primaryLanguage(study)) return null;
  return languageNameOf(language);
}
