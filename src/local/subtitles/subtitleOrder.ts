// Which of a film's subtitle files come before the others.
import { langPackOf } from '../../settings/languagesToStudy';
import { languageOfTag, SUBTITLE_MARKS, stemOf } from '../films';
import { isLatinLang } from './latinLanguages';
import type { SubtitleFile } from './subtitleFile';

type Named = Pick<SubtitleFile, 'name' | 'lang'>;

const wordsOf = (name: string) =>
  stemOf(name)
    .toLowerCase()
    .split(/[^\p{L}]+/u);

const isMarked = ({ name }: Named) => wordsOf(name).some((word) => SUBTITLE_MARKS.includes(word));

/** Whether a name such as "4_Spanish", "film.es" or "film.spa" tells the language that was found. */
function isNamedByLanguage({ name, lang }: Named): boolean {
  if (!isLatinLang(lang)) return false; // other scripts leave no doubt
  const { nativeName } = langPackOf(lang);
  return wordsOf(name).some(
    (word) =>
      languageOfTag(word) === lang ||
      (word.length > 2 && nativeName.toLowerCase().startsWith(word)),
  );
}

/** Whether a name such as "3_Czech" or "film.cs.sdh" tells another one. */
function isNamedByOther(file: Named): boolean {
  if (!isLatinLang(file.lang) || isNamedByLanguage(file)) return false;
  const tag = wordsOf(file.name).findLast((word) => word !== '' && !SUBTITLE_MARKS.includes(word));
  return tag !== undefined && languageOfTag(tag) !== null;
}

/**
 * The files that say what was found in them come first: Czech can be taken for Spanish, and Danish for
 * Swedish. Descriptions of sounds are nothing to study, so files without them come before the others.
 */
export function inPreference<File extends Named>(files: readonly File[]): readonly File[] {
  const after = (is: (file: File) => boolean, a: File, b: File) => Number(is(a)) - Number(is(b));
  return files.toSorted(
    (a, b) =>
      after(isNamedByOther, a, b) || after(isMarked, a, b) || after(isNamedByLanguage, b, a),
  );
}

const isForced = ({ name }: Named) => wordsOf(name).includes('forced');

/** Forced files only hold what the film says in another language: they serve if nothing else does. */
export const firstWhole = <Offer extends { readonly sub: Named }, Found>(
  offers: readonly Offer[],
  find: (offers: readonly Offer[]) => Found | undefined,
): Found | undefined => find(offers.filter(({ sub }) => !isForced(sub))) ?? find(offers);
