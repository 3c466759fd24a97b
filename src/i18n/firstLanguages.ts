// The languages at first: until the learner chooses, those of the system decide.
import { isTraditionalChinese } from '../outsideData/isTraditionalChinese';
import { UI_LANGS, type UiLang, type UiLangSetting } from './interfaceLanguages';

function uiLangOfTag(tag: string): UiLang | undefined {
  const subtags = tag.replaceAll('_', '-').toLowerCase().split('-');
  const [language] = subtags;
  if (subtags.includes('hant') || isTraditionalChinese(tag)) return 'zh-Hant';
  if (language === 'zh') return 'zh-Hans';
  return UI_LANGS.find((lang) => lang === language);
}

/** What the platform says about the user's languages, the preferred one first. */
function browserLanguages(): string[] {
  const { browser } = globalThis as { browser?: { i18n: { getUILanguage(): string } } };
  const sources = [
    () => [browser?.i18n.getUILanguage()],
    () => [...navigator.languages, navigator.language],
  ];
  return sources
    .flatMap((read): unknown[] => {
      try {
        return read();
      } catch {
        return [];
      }
    })
    .filter((tag): tag is string => typeof tag === 'string' && tag !== '');
}

/** The language of the interface. */
export function resolveUiLang(
  setting: UiLangSetting,
  tags: readonly string[] = browserLanguages(),
): UiLang {
  if (setting !== 'auto') return setting;
  if (tags.length === 0) return 'zh-Hans';
  for (const tag of tags) {
    const lang = uiLangOfTag(tag);
    if (lang) return lang;
  }
  return 'en';
}

/** The one that lines are translated into. */
export const firstNativeLang = (): UiLang => resolveUiLang('auto');

/**
 * The one to study. Pages ask their browser for the system's languages; the host, which has none,
 * names them.
 */
export const firstStudyLang = (systemLangs?: readonly string[]): 'ja' | 'en' =>
  resolveUiLang('auto', systemLangs) === 'ja' ? 'en' : 'ja';
