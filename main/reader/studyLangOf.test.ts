/*
 * Checks that a valid stored choice comes before the system's language.
 */
import { expect, test } from 'vitest';
import { openKvStore } from '../data/kv';
import { studyLangOf } from './studyLangOf';

// Without a choice, the last row's Japanese system gets 'en', the others get 'ja'.
test.each([
  [{ studyLang: 'ko' }, 'de-DE', 'ko'],
  [{ studyLang: 'tlh' }, 'de-DE', 'ja'],
  ['ko', 'zh-CN', 'ja'],
  [undefined, 'en-US', 'ja'],
  [undefined, 'ja', 'en'],
])('with the settings %j on a system in %s the host works in %s', (settings, system, lang) => {
  const kv = openKvStore(':memory:');
  kv.set('local', { settings });
  expect(studyLangOf(kv, system)).toBe(lang);
});
