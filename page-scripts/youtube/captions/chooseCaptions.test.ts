/*
 * Checks which track is studied and which is shown beside it, on short lists of language codes.
 * `tracksOf` turns such a list into tracks, and the table sends them through `resolvePrimaryLang`
 * and then `pickPrimary`, as `choosePrimary` does without a pinned track. The last test asks
 * `pickSecondary` alone.
 */
import { expect, test } from 'vitest';
import type { StudyLang } from '../../../src/settings/languagesToStudy';
import type { NativeLang } from '../../../src/settings/languagesToTranslateInto';
import type { RawTrack } from '../hookMessages';
import { pickPrimary, pickSecondary, resolvePrimaryLang } from './chooseCaptions';

const KINDS: Readonly<Record<string, RawTrack['kind']>> = { a: 'asr', f: 'forced' };

/** "a.en" was recognised, "f.en" is forced, "en" was written by people. */
const tracksOf = (codes: string): RawTrack[] =>
  codes.split(' ').map((code) => {
    // "en" has no dot, so `lang` falls back to the whole code, and "en" is no key of `KINDS`,
    // which makes it manual.
    const [kind = '', lang = code] = code.split('.');
    return { lang, label: code, kind: KINDS[kind] ?? 'manual', format: 'json3', url: '' };
  });

// In the third row two recognised languages disagree, so the spoken one stays unknown and the
// studied one wins. In the last, people's en-GB beats the machine's en-US.
test.each([
  { tracks: 'a.ja en', study: 'ja', spoken: null, picked: 'ja a.ja' },
  { tracks: 'a.ja en', study: 'en', spoken: null, picked: 'ja a.ja' },
  { tracks: 'a.ar a.en ja', study: 'ja', spoken: null, picked: 'ja ja' },
  { tracks: 'a.ko ja', study: 'ko', spoken: 'ja', picked: 'ja ja' },
  { tracks: 'zh-Hant', study: 'ja', spoken: 'zh-Hant', picked: 'zh-Hant zh-Hant same' },
  { tracks: 'fr en', study: 'ja', spoken: null, picked: 'en en' },
  { tracks: 'sw fr', study: 'ja', spoken: 'sw', picked: 'fr fr' },
  { tracks: 'f.ja', study: 'ja', spoken: null, picked: 'silent' },
  { tracks: 'a.en-US en-GB', study: 'en', spoken: 'en', picked: 'en en-GB' },
] as const)(
  'of $tracks, who studies $study gets "$picked"',
  ({ tracks, study, spoken, picked }) => {
    const list = tracksOf(tracks);
    const { lang, sameAsNative } = resolvePrimaryLang(list, spoken, study, 'zh-Hans');
    const track = lang && pickPrimary(list, lang);
    expect(track ? `${lang} ${track.label}${sameAsNative ? ' same' : ''}` : 'silent').toBe(picked);
  },
);

const second = (tracks: string, native: NativeLang, study: StudyLang) =>
  pickSecondary(tracksOf(tracks), native, study)?.label;

test('the second track is one that people wrote in the learner’s language', () => {
  expect(second('ja a.zh-Hans zh-Hant', 'zh-Hans', 'ja')).toBe('zh-Hant');
  expect(second('ja pt-BR', 'pt', 'ja')).toBe('pt-BR');
  // Codes are compared with their case here, so "EN" is no match for "en".
  expect(second('ja EN', 'en', 'ja')).toBeUndefined();
  expect(second('zh-Hans', 'zh-Hant', 'zh-Hans')).toBeUndefined();
});
