/*
 * Checks how a stored record of any age becomes settings. Each row of the table passes through
 * normalizeStored, which needs the version to tell old defaults from choices, and then through
 * sanitizeSettings, which judges field by field. The last test adds the defaults on top, as
 * loading does.
 */
import { expect, test } from 'vitest';
import { DEFAULT_SETTINGS } from './allDefaults';
import { normalizeStored, sanitizeSettings, withDefaults } from './readSettings';

// A record without `v` loses values equal to old defaults: toneBottom 0.65 goes, while furigana
// false differs from the old true and stays. With `v: 1` nothing is filtered, so 'off' still
// reaches the migration and turns into a native language plus a hidden second line.
test.each([
  { title: 'nothing', stored: undefined, kept: {} },
  { title: 'no record at all', stored: ['below'], kept: {} },
  {
    title: 'a damaged record keeps its sound fields',
    stored: { v: 2, speed: '1', fontVw: Number.NaN, cvKanaPx: 18.5, repeat: true, unknown: 1 },
    kept: { repeat: true },
  },
  {
    title: 'defaults that older builds wrote are no choices',
    stored: { layout: 'below', toneBottom: 0.65, secondaryLang: 'zh-Hans', furigana: false },
    kept: { furigana: false },
  },
  {
    title: 'the second subtitle track of older builds',
    stored: { v: 1, secondaryLang: 'off' },
    kept: { nativeLang: 'zh-Hans', showSecondary: false },
  },
  {
    title: 'one play is no repetition',
    stored: { v: 2, repeatCount: 1, repeat: true },
    kept: { repeatCount: 2, repeat: false },
  },
  { title: 'a layout that nobody chose', stored: { v: 2, layout: 'below' }, kept: {} },
  {
    title: 'a layout that was chosen',
    stored: { v: 2, layout: 'below', layoutChosen: true },
    kept: { layout: 'below', layoutChosen: true },
  },
  {
    title: 'tabs and names that are gone',
    stored: {
      v: 2,
      tabOrder: ['saved', 'cues', 'words', 'book', 'explain'],
      karaokeMode: 'group',
      phraseColor: '#FFD66B',
    },
    kept: {
      tabOrder: ['saved', 'book', 'explain'],
      karaokeMode: 'focus',
      phraseColor: '#FFD66B',
    },
  },
  {
    title: 'a panel without any tab',
    stored: { v: 2, tabExplain: false, tabBook: false, tabSaved: false, tabOrder: ['explain'] },
    kept: {},
  },
])('reads a stored record: $title', ({ stored, kept }) => {
  expect(sanitizeSettings(normalizeStored(stored))).toEqual(kept);
});

test('every default passes its own check', () => {
  // Without layoutChosen, a layout of 'below' would be dropped even though its value is valid.
  expect(sanitizeSettings({ ...DEFAULT_SETTINGS, layoutChosen: true })).toEqual({
    ...DEFAULT_SETTINGS,
    layoutChosen: true,
  });
});

test('people from the old build keep its Chinese until they choose', () => {
  // The native language is taken from the stored record, not from the merged one, where a default
  // would pass for a choice.
  expect(withDefaults({}, true)).toMatchObject({ uiLang: 'zh-Hans', nativeLang: 'zh-Hans' });
  expect(withDefaults({ uiLang: 'en', nativeLang: 'ko' }, true)).toMatchObject({
    uiLang: 'en',
    nativeLang: 'ko',
  });
});
