import { localize } from '../../../../src/i18n';
import { type DesktopPlatform, desktopPlatform } from '../../../../src/platform/desktopPlatform';
import { isJapanese } from '../../../../src/settings/langPacks';
import { type SettingsIndexItem, settingsIndexFor, settingsItemLabel } from './settingsIndex';

interface SearchOptions {
  readonly studyLang: string;
  /** The titles of the groups that are there. */
  readonly titles: ReadonlyMap<string, string>;
  /** Puts a text into the language of the interface. */
  readonly convert?: (text: string) => string;
  readonly platform?: DesktopPlatform;
}

/** The rows that one of the texts about them leads to, in the order of the page. */
export function searchSettings(
  query: string,
  { studyLang, titles, convert = localize, platform = desktopPlatform() }: SearchOptions,
): readonly SettingsIndexItem[] {
  const wanted = query.trim().toLowerCase();
  if (!wanted) return [];
  const isFound = (text: string) =>
    text.toLowerCase().includes(wanted) || convert(text).toLowerCase().includes(wanted);
  return settingsIndexFor(platform).filter((item) => {
    const title = titles.get(item.group);
    if (title === undefined || (item.jaOnly && !isJapanese(studyLang))) return false;
    const { section = '', keywords = [] } = item;
    return [settingsItemLabel(item, studyLang, platform), title, section, ...keywords].some(
      isFound,
    );
  });
}
