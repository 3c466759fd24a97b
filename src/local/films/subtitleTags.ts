// no-i18n: signs in file names
import { OWN_LANGUAGE_NAMES } from '../../settings/ownLanguageNames';
import { lazy } from '../../state/lazy';

const LANG_TAGS =
  'ja jp jpn jpsc jptc chs cht sc tc gb big5 zh zh-hans zh-hant zh-cn zh-tw zh-hk en eng';
const LANG_TAGS_ZH = '简 繁 簡 简日 繁日 簡日 简体 繁体 繁體 双语 雙語 简日双语 繁日双语 簡日雙語';

const LAST_LANG_TAG = new RegExp(
  `(?<=.)[._\\s-](?:${`${LANG_TAGS} ${LANG_TAGS_ZH}`.replaceAll('-', '[-_]?').replaceAll(' ', '|')})$`,
  'i',
);
/** For films' foreign parts, or with sounds described. */
export const SUBTITLE_MARKS = ['forced', 'sdh', 'cc'];
const MARKS = SUBTITLE_MARKS.join('|');
/** "Show 03.ja.sdh", "Show 03.ja[cc]" */
const LAST_MARK = new RegExp(`(?<=.)(?:\\.(?:${MARKS})|\\.?[[(](?:${MARKS})[\\])])$`, 'i');
const LAST_DOTTED_WORD = /(?<=.)\.([\p{L}\d_-]+)$/u;

const LETTERS = [...'abcdefghijklmnopqrstuvwxyz'];

const englishNames = lazy(
  () => new Intl.DisplayNames('en', { type: 'language', fallback: 'none' }),
);
const codesByName = lazy(
  () =>
    new Map(
      LETTERS.flatMap((first) => LETTERS.map((second) => first + second)).map((code) => [
        englishNames().of(code)?.toLowerCase(),
        new Intl.Locale(code).language,
      ]),
    ),
);

/** The language that "German", "de", "ger" or "de-AT" stands for. */
export function languageOfTag(tag: string): string | null {
  const named = codesByName().get(tag.toLowerCase());
  if (named) return named;
  if (!/^[a-z]{2,3}(?:[-_](?:[a-z]{2}|[a-z]{4}|\d{3}))?$/i.test(tag)) return null;
  const { language } = new Intl.Locale(tag.replace('_', '-'));
  return englishNames().of(language) ? language : null;
}

const known = lazy(() => new Set(Object.keys(OWN_LANGUAGE_NAMES).map(languageOfTag)));

/** Many of these are words of titles, too, so they count only after a dot. */
const withoutLanguage = (stem: string) =>
  stem.replace(LAST_DOTTED_WORD, (tag, word) => (known().has(languageOfTag(word)) ? '' : tag));

/** "Show 03.sc.ja" and "Show 03.German.sdh" become "Show 03". A name that is only a tag stays. */
export function stripLangTags(stem: string): string {
  const shorter = withoutLanguage(stem.replace(LAST_MARK, '').replace(LAST_LANG_TAG, ''));
  return shorter === stem ? stem : stripLangTags(shorter);
}
