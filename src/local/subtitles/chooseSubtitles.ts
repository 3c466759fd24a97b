// Which of a film's subtitle files are shown, and which of them come before the others.
import type { Track } from '../../core/episode';
import { langPackOf, type StudyLang } from '../../settings/languagesToStudy';
import { type NativeLang, nativePackOf } from '../../settings/languagesToTranslateInto';
import { languageOfTag, SUBTITLE_MARKS, stemOf } from '../films';
import { fileLangOf } from './fileLanguage';
import { isLatinLang } from './latinLanguages';
import type { SavedSubtitles, SubtitleRole } from './rememberedSubtitles';
import type { ChosenTrack, SubtitleFile } from './subtitleFile';
import { type SubtitleNotice, subtitleNotice } from './subtitleWarnings';
import { primaryTrackOf, secondaryTracksOf } from './tracksInFile';

export interface ChosenSubtitles {
  readonly primary: Track | null;
  readonly secondary: Track | null;
  readonly primaryPath: string | null;
  readonly secondaryPath: string | null;
  readonly notice: SubtitleNotice | null;
}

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
function inPreference<File extends Named>(files: readonly File[]): readonly File[] {
  const after = (is: (file: File) => boolean, a: File, b: File) => Number(is(a)) - Number(is(b));
  return files.toSorted(
    (a, b) =>
      after(isNamedByOther, a, b) || after(isMarked, a, b) || after(isNamedByLanguage, b, a),
  );
}

const isForced = ({ name }: Named) => wordsOf(name).includes('forced');

/** Forced files only hold what the film says in another language: they serve if nothing else does. */
const firstWhole = <Offer extends { readonly sub: Named }, Found>(
  offers: readonly Offer[],
  find: (offers: readonly Offer[]) => Found | undefined,
): Found | undefined => find(offers.filter(({ sub }) => !isForced(sub))) ?? find(offers);

export function choosePrimarySubtitle(
  files: readonly SubtitleFile[],
  studyLang: StudyLang,
  savedPath?: string,
): ChosenTrack | null {
  const offers = inPreference(files).flatMap((sub) => {
    const cues = primaryTrackOf(sub, studyLang);
    return cues ? [{ sub, cues }] : [];
  });
  const isInLanguage = ({ sub }: (typeof offers)[number]) => sub.lang === fileLangOf(studyLang);
  const found =
    offers.find(({ sub }) => sub.path === savedPath) ??
    firstWhole(
      offers,
      (some) =>
        some.find((offer) => isInLanguage(offer) && offer.sub.variant === studyLang) ??
        some.find(isInLanguage) ??
        some[0],
    );
  if (!found) return null;
  const { label } = langPackOf(studyLang);
  return { sub: found.sub, track: { lang: studyLang, label, cues: found.cues } };
}

/** Of languages that are wanted, the first one that there are lines in; else the first of all. */
export const studiedLangOf = (
  files: readonly SubtitleFile[],
  wanted: readonly [StudyLang, ...StudyLang[]],
): StudyLang => wanted.find((lang) => choosePrimarySubtitle(files, lang) !== null) ?? wanted[0];

export function chooseSecondarySubtitle(
  files: readonly SubtitleFile[],
  nativeLang: NativeLang,
  saved: string | null | undefined,
  primary: ChosenTrack | null,
  studyLang: StudyLang,
): ChosenTrack | null {
  if (saved === null) return null;
  const offersOf = (sub: SubtitleFile): readonly ChosenTrack[] =>
    secondaryTracksOf(sub, studyLang).map((track) => ({ sub, track }));
  const { trackCodes } = nativePackOf(nativeLang);
  const findIn = (some: readonly ChosenTrack[]) =>
    trackCodes.flatMap((code) => some.find(({ track }) => track.lang === code) ?? [])[0];

  const savedOffers = files.filter(({ path }) => path === saved).flatMap(offersOf);
  const savedOffer = findIn(savedOffers) ?? savedOffers[0];
  if (savedOffer) return savedOffer;

  const isBilingual = ({ lang }: SubtitleFile) => lang === 'bilingual';
  const ordered = inPreference(files);
  const offers = [
    ...ordered.filter((file) => file === primary?.sub && isBilingual(file)),
    ...ordered.filter((file) => file !== primary?.sub && !isBilingual(file)),
    ...ordered.filter(isBilingual),
  ].flatMap(offersOf);
  return firstWhole(offers, findIn) ?? null;
}

/** Which files give the line to study and its translation. */
export function chooseSubtitles(
  files: readonly SubtitleFile[],
  nativeLang: NativeLang,
  saved: SavedSubtitles,
  durationMs: number | null,
  studyLang: StudyLang,
): ChosenSubtitles {
  const primary = choosePrimarySubtitle(files, studyLang, saved.primary);
  const secondary = chooseSecondarySubtitle(files, nativeLang, saved.secondary, primary, studyLang);
  return {
    primary: primary?.track ?? null,
    secondary: secondary?.track ?? null,
    primaryPath: primary?.sub.path ?? null,
    secondaryPath: secondary?.sub.path ?? null,
    notice: subtitleNotice(files, primary, durationMs),
  };
}

/** What a file that the learner adds is for. */
export function subtitleRoleOf(file: SubtitleFile, studyLang: StudyLang): SubtitleRole | null {
  if (file.lang === 'unknown') return null;
  return primaryTrackOf(file, studyLang) ? 'primary' : 'secondary';
}
