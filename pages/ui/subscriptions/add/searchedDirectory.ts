import { storefrontOf } from '../../../../src/reader/podcastCountries';
import { studyLangSetting } from '../../../../src/settings/studyLang';

/** In the place of what a search of the podcast directory found. */
export const DIRECTORY_UNREACHABLE = '连不上服务器，检查网络后重试';

/** The country whose directory is searched for new shows. */
export const studiedStorefront = (): string | undefined =>
  storefrontOf(studyLangSetting()) ?? undefined;
