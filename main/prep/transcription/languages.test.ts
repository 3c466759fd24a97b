/*
 * Checks how the setting, the feed's language and the studied language together decide what a
 * recording is heard as, and whether Chinese comes out Traditional.
 */
import { expect, test } from 'vitest';
import { transcribeHant, transcribeLanguage } from './languages';

test.each([
  { chosen: 'zh-TW', feedLang: 'en', language: 'zh', hant: true },
  { feedLang: ' zh_hk', language: 'zh', hant: true },
  { feedLang: 'en-us', language: 'en' },
  { feedLang: 'eng', language: 'en' },
  { feedLang: 'th', language: 'th' },
  // No codes of languages: the language studied is the better guess.
  { feedLang: 'jp', language: 'ja' },
  { feedLang: 'Japanese (Tokyo)', language: 'ja' },
  { feedLang: '', language: 'ja' },
])('a feed in "$feedLang" is heard as $language', (row) => {
  // A row without a chosen language stands for "auto", so the feed's tag is asked before the
  // studied "ja".
  const { chosen = 'auto', feedLang, language, hant = false } = row;
  const hints = { chosen, feedLang, studyLang: 'ja' };
  expect([transcribeLanguage(hints), transcribeHant(hints)]).toEqual([language, hant]);
});
