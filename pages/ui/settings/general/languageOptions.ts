/*
 * Builds the option lists once, when the module loads. Study and native languages keep the order
 * of their packs; the interface list starts with 'auto' and then has only those languages that
 * pass `hasUiLang`.
 */
import { hasUiLang, UI_LANGS } from '../../../../src/i18n';
import { LANG_PACKS, type StudyLang } from '../../../../src/settings/languagesToStudy';
import { NATIVE_PACKS } from '../../../../src/settings/languagesToTranslateInto';
import { OWN_LANGUAGE_NAMES } from '../../../../src/settings/ownLanguageNames';
import type { SelectOption } from '../../kit';

/**
 * Typed by `StudyLang`, so a language added there needs a label here before the code compiles.
 */
const STUDY_LANGUAGES: Readonly<Record<StudyLang, string>> = {
  ja: '日语（完整功能）',
  en: '英语（仅双语字幕）',
  ko: '韩语（仅双语字幕）',
  fr: '法语（仅双语字幕）',
  es: '西班牙语（仅双语字幕）',
  de: '德语（仅双语字幕）',
  it: '意大利语（仅双语字幕）',
  ru: '俄语（仅双语字幕）',
  th: '泰语（仅双语字幕）',
  vi: '越南语（仅双语字幕）',
  ar: '阿拉伯语（仅双语字幕）',
  pt: '葡萄牙语（仅双语字幕）',
  nl: '荷兰语（仅双语字幕）',
  hi: '印地语（仅双语字幕）',
  sv: '瑞典语（仅双语字幕）',
  'zh-Hans': '简体中文（仅双语字幕）',
  'zh-Hant': '繁体中文（仅双语字幕）',
};

export const studyLanguageOptions: readonly SelectOption[] = LANG_PACKS.map(({ id }) => ({
  value: id,
  label: STUDY_LANGUAGES[id],
}));

export const nativeLanguageOptions: readonly SelectOption[] = NATIVE_PACKS.map(({ id, label }) => ({
  value: id,
  label,
  isOwnName: true,
}));

/**
 * Portuguese is named with its region in the interface list; the others use the shared names.
 */
const ownName = (id: keyof typeof OWN_LANGUAGE_NAMES) =>
  id === 'pt' ? 'Português (Brasil)' : OWN_LANGUAGE_NAMES[id];

export const uiLanguageOptions: readonly SelectOption[] = [
  { value: 'auto', label: '跟随系统' },
  ...UI_LANGS.filter(hasUiLang).map((id) => ({ value: id, label: ownName(id), isOwnName: true })),
];
