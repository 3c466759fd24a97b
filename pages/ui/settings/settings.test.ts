import { expect, test } from 'vitest';
import { DEFAULT_SETTINGS } from '../../../src/settings/settings';
import { TRANSCRIBE_DEFAULTS } from '../../../src/transcription/transcribeSettings';
import { defaultAppearance, parseFloatSettings } from '../stores/appearance';
import { defaultsToRestore, type ResetSnapshot } from './resets/defaultsToRestore';
import { searchSettings } from './search/searchSettings';
import { settingsIndex } from './search/settingsIndex';

const titles = new Map(settingsIndex.map(({ group }) => [group as string, '']));

test.each([
  { query: '  字号 ', studyLang: 'ja', platform: 'mac', finds: ['readSize'] },
  { query: '原文', studyLang: 'en', platform: 'mac', finds: ['readSize', 'showPrimary'] },
  { query: 'Furigana', studyLang: 'en', platform: 'mac', finds: [] },
  { query: '悬浮字幕', studyLang: 'ja', platform: 'mac', finds: ['floatBg', 'floatToolsBg'] },
  { query: 'ocr', studyLang: 'ja', platform: 'win', finds: [] },
  { query: 'original', studyLang: 'en', platform: 'mac', finds: ['readSize', 'showPrimary'] },
  { query: ' ', studyLang: 'ja', platform: 'mac', finds: [] },
] as const)('"$query" finds its rows for someone who studies $studyLang on $platform', (search) => {
  const { query, studyLang, platform, finds } = search;
  const convert = (text: string) => text.replace('原文', 'Original ');
  const hits = searchSettings(query, { studyLang, platform, titles, convert });
  expect(hits.map(({ target }) => target)).toEqual(finds);
});

const UNTOUCHED: ResetSnapshot = {
  settings: DEFAULT_SETTINGS,
  look: defaultAppearance('mac'),
  float: parseFloatSettings({}),
  transcribing: TRANSCRIBE_DEFAULTS,
  cinema: 'last',
};

test('a reset writes what differs in its groups, and nothing else', () => {
  const now: ResetSnapshot = {
    ...UNTOUCHED,
    settings: { ...DEFAULT_SETTINGS, studyLang: 'en', toneTop: 0.5, speed: 2, cvFont: 'mincho' },
    look: { ...UNTOUCHED.look, level: 1, keys: { play: 'Control+Alt+Space' } },
    float: { ...UNTOUCHED.float, bg: { kind: 'none', color: '#ffffff', alpha: 1 } },
    cinema: 'below',
  };
  expect(defaultsToRestore(['general', 'about'], now, 'mac')).toBeNull();
  expect(defaultsToRestore(['subtitles'], now, 'mac')).toEqual({
    settings: { toneTop: 1 },
    float: { bg: UNTOUCHED.float.bg },
    cinema: 'last',
  });
  expect(defaultsToRestore(['save'], now, 'mac')).toEqual({ settings: { cvFont: 'gothic' } });
  expect(defaultsToRestore(['save'], now, 'win')).toEqual({ look: { global: false } });
  const keys = { play: 'Control+Alt+P' };
  const withKeys = { ...UNTOUCHED, look: { ...UNTOUCHED.look, keys } };
  expect(defaultsToRestore(['save'], withKeys, 'mac')).toEqual({ look: { keys: {} } });
});
