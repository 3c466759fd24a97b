/*
 * Tests the check of practice reports against one sample that passes. Each refused case alters a
 * single part of that sample, so its refusal can be traced to the rule in its name.
 */
import { expect, test } from 'vitest';
import { validPracticeReport } from './practiceReport';

const counts = { replays: 0, peeks: 0, errors: 1, backspaces: 0 };
const session = {
  ...counts,
  id: 's',
  startedAt: 1,
  endedAt: null,
  platform: 'local',
  appVersion: '1.0.0',
  uiLang: 'en',
  speed: 1,
  sentences: 1,
  passed: 1,
  gaveUp: 0,
  loopToggles: 0,
};
const sentence = {
  ...counts,
  id: 'x',
  sessionId: 'session-1',
  cue: 3,
  units: 4,
  groups: 2,
  kanji: 1,
  result: 'passed',
  elapsedMs: 10.6,
  looped: false,
  giveUpAt: null,
  startedAt: 1,
};
const point = {
  word: '手紙',
  reading: 'てがみ',
  target: 'て',
  typed: 'た',
  index: 0,
  count: 3,
  kind: 'kanji',
  typedKind: 'kana',
  action: 'error',
  pos: '名詞',
  lemma: null,
  prev: null,
  next: 'が',
};
const report = { session, sentence, points: [point] };

// The extra `text` has to vanish without the report being refused, and 10.6 ms come back rounded
// to 11.
test('keeps only the fields of a report', () => {
  expect(validPracticeReport({ ...report, sentence: { ...sentence, text: 'secret' } })).toEqual({
    ...report,
    sentence: { ...sentence, elapsedMs: 11 },
  });
  // A session may be reported before any sentence, as long as there are no points either.
  expect(validPracticeReport({ session, sentence: null, points: [] })).toBeDefined();
});

// With a `count` of 3 the last place is 2, so an `index` of 3 is just outside.
test.each([
  ['points without a sentence', { ...report, sentence: null }],
  ['too many points', { ...report, points: Array(301).fill(point) }],
  ['a typed text that is no error', { ...report, points: [{ ...point, action: 'peek' }] }],
  ['a place outside the word', { ...report, points: [{ ...point, index: 3 }] }],
  ['an answer asked for nowhere', { ...report, sentence: { ...sentence, result: 'gaveUp' } }],
  ['an end before the start', { ...report, session: { ...session, endedAt: 0 } }],
])('refuses %s', (_, value) => {
  expect(validPracticeReport(value)).toBeUndefined();
});
