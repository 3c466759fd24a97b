import { localize } from '../../../../src/i18n';
import {
  type DesktopPlatform,
  isMacos,
  namingPlatform,
} from '../../../../src/platform/desktopPlatform';
import { isJapanese } from '../../../../src/settings/languagesToStudy';
import { type SettingsIndexItem, settingsIndexFor, settingsItemLabel } from './settingsIndex';
import { wordsThatFindSettings } from './wordsThatFindSettings';

interface SearchOptions {
  readonly studyLang: string;
  /** The titles of the groups that are there. */
  readonly titles: ReadonlyMap<string, string>;
  /** Puts a text into the language of the interface. */
  readonly convert?: (text: string) => string;
  readonly platform?: DesktopPlatform;
  readonly onMacos?: boolean;
}

/** The rows that one of the texts about them leads to, in the order of the page. */
export function searchSettings(
  query: string,
  options: SearchOptions,
): readonly SettingsIndexItem[] {
  const { studyLang, titles, convert = localize } = options;
  const { platform = namingPlatform(), onMacos = isMacos() } = options;
  const wanted = query.trim().toLowerCase();
  if (!wanted) return [];
  const words = wanted.split(/\s+/);
  return settingsIndexFor(onMacos).filter((item) => {
    const title = titles.get(item.group);
    if (title === undefined || (item.jaOnly && !isJapanese(studyLang))) return false;
    const { section = '', keywords = [], macKeywords = [] } = item;
    const label = settingsItemLabel(item, studyLang, platform);
    const about = [label, title, section, ...keywords, ...(onMacos ? macKeywords : [])]
      .flatMap((text) => [text, convert(text)])
      .concat(wordsThatFindSettings[item.target] ?? '')
      .map((text) => text.toLowerCase());
    // The words of a phrase may come from several of them, in any order.
    return words.every((word) => about.some((text) => text.includes(word)));
  });
}
