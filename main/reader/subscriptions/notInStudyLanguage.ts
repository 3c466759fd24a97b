import { languageNameOf, primaryLanguage } from '../../../src/reader/languagesOfFeeds';
import type { Feed } from '../../../src/reader/records';
import type { ServiceParts } from './serviceParts';

const SAMPLE_TITLES = 8;

/** Enough of a feed to guess its language by. */
const languageSample = ({ title, description, items }: Feed): string =>
  [title, description, ...items.slice(0, SAMPLE_TITLES).map((item) => item.title)].join('\n');

/** The learner is told of the languages that this names, before they subscribe and after an import. */
export const createOtherLanguageOf =
  (studyLang: () => string): ServiceParts['otherLanguageOf'] =>
  async (feed, jobs) => {
    const language =
      primaryLanguage(feed.language) ??
      (await jobs.detectLanguage(languageSample(feed)).catch(() => null));
    if (!language || language === primaryLanguage(studyLang())) return null;
    return languageNameOf(language);
  };
