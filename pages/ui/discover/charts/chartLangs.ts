import { storefrontOf } from '../../../../src/reader/podcastCountries';
import { LANG_PACKS, type StudyLang } from '../../../../src/settings/languagesToStudy';

const FIRST: readonly StudyLang[] = ['zh-Hans', 'zh-Hant', 'en', 'ja', 'ko', 'fr', 'de'];

const rank = (lang: StudyLang) => {
  const place = FIRST.indexOf(lang);
  return place < 0 ? FIRST.length : place;
};

/** The languages whose podcasts are listed in a directory of their own. */
export const CHART_LANGS = LANG_PACKS.map(({ id }) => id)
  .filter((lang) => storefrontOf(lang) !== null)
  .sort((a, b) => rank(a) - rank(b)) as readonly StudyLang[] as readonly [
  StudyLang,
  ...StudyLang[],
];
