/*
 * Checks which voice a language tag gets: the same country first, then the same language.
 */
import { expect, test } from 'vitest';
import { pickSpeechVoice } from './pickSpeechVoice';

const voices = ['en-GB', 'en_US', 'cmn', 'pt'].map((lang) => ({
  lang,
  name: lang,
  localService: true,
}));

// "p" must not match "pt", as a longer tag counts only after a hyphen. "ja-JP" finds no Japanese
// voice here.
test.each([
  ['en-US', 'en_US'],
  ['en-AU', 'en-GB'],
  ['zh-CN', 'cmn'],
  ['pt-BR', 'pt'],
  ['p', undefined],
  ['ja-JP', undefined],
])('for %s it takes the voice %s', (locale, lang) => {
  expect(pickSpeechVoice(voices, locale)?.lang).toBe(lang);
});
