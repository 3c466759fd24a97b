/*
 * Checks which study language the stored settings give.
 */
import { expect, test } from 'vitest';
import { openKvStore } from '../data/kv';
import { studyLangOf } from './studyLang';

// A language that isn't offered, or settings that are no record, give 'ja'.
test.each([
  [{ studyLang: 'ko' }, 'ko'],
  [{ studyLang: 'tlh' }, 'ja'],
  ['ko', 'ja'],
  [undefined, 'ja'],
])('with the settings %j the host works in %s', (settings, lang) => {
  const kv = openKvStore(':memory:');
  kv.set('local', { settings });
  expect(studyLangOf(kv)).toBe(lang);
});
