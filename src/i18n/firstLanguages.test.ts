/*
 * Checks how system tags become an interface language: the kinds of Chinese, regions dropped, the
 * first supported tag winning, and the fallbacks.
 */
import { expect, test } from 'vitest';
import { resolveUiLang } from './firstLanguages';

// `english` equals no supported language, so its `en` comes from the fallback.
test.each([
  ['auto', ['zh_TW'], 'zh-Hant'],
  ['auto', ['zh-Hant-HK'], 'zh-Hant'],
  ['auto', ['zh-SG'], 'zh-Hans'],
  ['auto', ['pt-PT'], 'pt'],
  ['auto', ['nl', 'de-AT', 'ja'], 'de'],
  ['auto', ['nl', 'english'], 'en'],
  ['auto', [], 'zh-Hans'],
  ['ja', ['de'], 'ja'],
] as const)('resolves %s with %j to %s', (setting, tags, lang) => {
  expect(resolveUiLang(setting, tags)).toBe(lang);
});
