import { convertText, loadLocale, UI_LANGS, type UiLang } from '../../src/i18n';

/** macOS looks for its texts in the folder that fits the learner best, and these are Electron's own. */
const FOLDERS: Partial<Record<UiLang, readonly string[]>> = {
  'zh-Hans': ['zh_CN'],
  'zh-Hant': ['zh_TW'],
  en: ['en', 'en_GB'],
  es: ['es', 'es_419'],
  pt: ['pt_BR', 'pt_PT'],
};

/** What macOS says when the application first wants to record, for each folder of a language. */
export async function microphoneTexts(): Promise<ReadonlyMap<string, string>> {
  const texts = new Map<string, string>();
  for (const lang of UI_LANGS) {
    await loadLocale(lang);
    const text = convertText(lang, '跟读要用麦克风');
    for (const folder of FOLDERS[lang] ?? [lang]) texts.set(folder, text);
  }
  return texts;
}
