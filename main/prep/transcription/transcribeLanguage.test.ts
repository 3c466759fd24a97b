/*
 * Runs both language functions over one table, with Japanese as the language studied. A chosen
 * language beats what the feed tells, and a feed that tells nothing usable falls back to Japanese.
 */
import { expect, test } from 'vitest';
import { transcribeHant, transcribeLanguage } from './transcribeLanguage';

test.each([
  { chosen: 'zh-TW', told: 'en', language: 'zh', hant: true },
  { told: ' zh_hk', language: 'zh', hant: true },
  { told: 'en-us', language: 'en' },
  { told: 'eng', language: 'en' },
  { told: 'th', language: 'th' },
  // No codes of languages: the language studied is the better guess.
  { told: 'jp', language: 'ja' },
  { told: 'Japanese (Tokyo)', language: 'ja' },
  { told: '', language: 'ja' },
])('a feed in "$told" is heard as $language', (row) => {
  // Rows name only what differs from automatic choice and no Traditional characters.
  const { chosen = 'auto', told, language, hant = false } = row;
  const settings = { language: chosen, studyLang: 'ja' };
  const found = [transcribeLanguage(settings, told), transcribeHant(settings, told)];
  expect(found).toEqual([language, hant]);
});
