/*
 * Pins down how language codes become study and native languages, and how a temporary study
 * language lies over the stored one. The code checks call plain functions and need no set-up. The
 * last test feeds a store by hand: its loader answers with 'ko', and the captured listener plays a
 * later change of the settings.
 */
import { expect, test } from 'vitest';
import { DEFAULT_SETTINGS, type Settings } from './allDefaults';
import { langPackOf, normalizeLangCode, studyLangOfTrack } from './languagesToStudy';
import {
  effectiveNativeLang,
  matchesNativeLang,
  ownLanguageLast,
} from './languagesToTranslateInto';
import { createStudyLangStore } from './studyLang';

// normalizeLangCode trims ' ZH_HK ' before its pattern, which ignores case and takes an
// underscore, finds Traditional Chinese. A region may follow a code, as in 'en-US', but 'enm' is
// not 'en'.
test.each([
  { code: 'zh-TW', track: 'zh-Hant', normal: 'zh-Hant' },
  { code: 'zh', track: 'zh-Hans', normal: 'zh-Hans' },
  { code: 'en-US', track: 'en', normal: 'en' },
  { code: 'enm', track: null, normal: null },
  { code: ' ZH_HK ', track: null, normal: 'zh-Hant' },
  { code: '', track: null, normal: null },
])('the track "$code" is in $track', ({ code, track, normal }) => {
  expect(studyLangOfTrack(code)).toBe(track);
  expect(normalizeLangCode(code)).toBe(normal);
});

test('an unknown id counts as Japanese, and no one gets Chinese explained in Chinese', () => {
  expect(langPackOf('tlh').id).toBe('ja');
  expect(effectiveNativeLang('zh-Hant', 'zh-Hans')).toBe('en');
  expect(effectiveNativeLang('zh-Hans', 'ja')).toBe('zh-Hans');
  expect([matchesNativeLang('zh', 'zh-Hant'), matchesNativeLang('pt-BR', 'pt')]).toEqual([
    true,
    true,
  ]);
});

test('nobody is first offered to study their own language', () => {
  // The sort keys are 1, 0, 0, and the stable sort leaves 'ko' before 'fr'.
  expect(ownLanguageLast(['zh-Hant', 'ko', 'fr'], 'zh-Hans')).toEqual(['ko', 'fr', 'zh-Hant']);
});

test('an override hides the setting until it is taken away', async () => {
  let change = (_settings: Settings) => {};
  const store = createStudyLangStore({
    loadSettings: async () => ({ ...DEFAULT_SETTINGS, studyLang: 'ko' }),
    watchSettings: (listener) => {
      change = listener;
      return () => {};
    },
  });
  const heard: string[] = [];
  store.onStudyLangChange(() => heard.push(`now ${store.currentStudyLang()}`));
  store.onStudyLangSetting(() => heard.push(`chosen ${store.studyLangSetting()}`));
  store.onStudyLangOverride(() => heard.push(`override ${store.studyLangOverride()}`));
  // Lets the loaded 'ko' arrive before the override is set.
  await Promise.resolve();
  store.setStudyLangOverride('ko');
  // While the override holds 'ko', only the listener of the setting hears 'fr'; the language in
  // use follows once the override is gone.
  change({ ...DEFAULT_SETTINGS, studyLang: 'fr' });
  store.setStudyLangOverride(null);
  expect(heard).toEqual([
    ...['chosen ko', 'now ko', 'override ko'],
    ...['chosen fr', 'override null', 'now fr'],
  ]);
});
