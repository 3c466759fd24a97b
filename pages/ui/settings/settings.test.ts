/*
 * Pins down two functions the settings rely on: searchSettings, which turns a query into row
 * targets, and defaultsToRestore, which turns a snapshot into the changes a reset has to write.
 * The first table compares the exact list of targets for a learner and platform, so order counts
 * there. The second checks only that a row is among the hits, with English texts loaded. The reset
 * test starts from an untouched snapshot, changes some fields and asks group by group what would
 * be written back.
 */
import { expect, test } from 'vitest';
import { convertText, loadLocale } from '../../../src/i18n';
import {
  DEFAULT_SETTINGS,
  defaultAppearance,
  TRANSCRIBE_DEFAULTS,
} from '../../../src/settings/allDefaults';
import { parseFloatSettings } from '../stores/appearance';
import { defaultsToRestore, type ResetSnapshot } from './resets/whatResetsRestore';
import { searchSettings } from './search/searchSettings';

/**
 * The group titles by id, with the same texts as in settingsGroups.ts. Written out here, they
 * spare this file the import of that list and, with it, of each group's component.
 */
const TITLES = new Map([
  ...([
    ['general', '通用'],
    ['read', '读'],
    ['subtitles', '字幕'],
    ['play', '播放'],
  ] as const),
  ...([
    ['save', '收藏和快捷键'],
    ['transcribe', '转写'],
    ['video', '视频'],
    ['about', '关于'],
  ] as const),
]);

// The padded first query shows that spaces around a query don't matter, and the last that a blank
// one finds nothing rather than everything. Furigana finds nothing for someone who studies
// English.
test.each([
  { query: '  字号 ', studyLang: 'ja', platform: 'mac', finds: ['readSize'] },
  {
    query: '原文',
    studyLang: 'en',
    platform: 'mac',
    finds: ['readSize', 'showPrimary', 'toneTop'],
  },
  { query: '汉字', studyLang: 'en', platform: 'mac', finds: [] },
  { query: 'Furigana', studyLang: 'en', platform: 'mac', finds: [] },
  {
    query: '悬浮字幕',
    studyLang: 'ja',
    platform: 'mac',
    finds: ['floatBg', 'floatToolsBg', 'globalWidth'],
  },
  { query: 'ocr', studyLang: 'ja', platform: 'win', finds: [] },
  { query: 'apple', studyLang: 'ja', platform: 'win', finds: [] },
  // Systems that follow the habits of macOS have no lens.
  { query: 'ocr', studyLang: 'ja', platform: 'mac', finds: [] },
  { query: 'ocr', studyLang: 'ja', platform: 'mac', onMacos: true, finds: ['lens'] },
  { query: '截图', studyLang: 'ja', platform: 'mac', onMacos: true, finds: ['key-ocr'] },
  { query: 'apple', studyLang: 'ja', platform: 'mac', onMacos: true, finds: ['mt'] },
  {
    query: 'original',
    studyLang: 'en',
    platform: 'mac',
    finds: ['readSize', 'showPrimary', 'toneTop'],
  },
  { query: ' ', studyLang: 'ja', platform: 'mac', finds: [] },
] as const)('"$query" finds its rows for someone who studies $studyLang on $platform', (search) => {
  // The rest holds studyLang and platform, and onMacos only in the cases that name it.
  const { query, finds, ...learner } = search;
  // Stands in for translation by changing the first 原文 of a text. The query "original" must then
  // find the same three rows as 原文, so converted texts are searched without regard to case, and
  // the Chinese ones stay searchable beside them.
  const convert = (text: string) => text.replace('原文', 'Original ');
  const hits = searchSettings(query, { ...learner, titles: TITLES, convert });
  expect(hits.map(({ target }) => target)).toEqual(finds);
});

// As people ask for them.
test.each([
  ['字体大小', 'readSize'],
  ['换语言', 'uiLang'],
  ['谷歌翻译', 'mt'],
  ['朗读', 'cvVoice'],
  ['声音', 'cvVoice'],
  ['清理缓存', 'cacheToken'],
  ['备份', 'exportData'],
  ['磁盘空间', 'storage'],
  ['重置', 'resetAll'],
  ['单词卡片', 'ankiExport'],
  ['电池', 'powerOnly'],
  ['自动下载', 'autoPrep'],
  ['假名', 'furigana'],
  ['倍速', 'speed'],
  ['循环播放', 'repeat'],
  ['字幕颜色', 'floatBg'],
  ['帮助', 'feedback'],
  ['text size', 'readSize'],
  ['dark', 'toneTop'],
  ['language', 'uiLang'],
  ['translation', 'mt'],
  ['voice', 'cvVoice'],
  ['clear cache', 'cacheToken'],
  ['disk space', 'storage'],
  ['flashcards', 'ankiExport'],
  ['reset', 'resetAll'],
  ['battery', 'powerOnly'],
  ['auto download', 'autoPrep'],
  ['offline model', 'transcribeModel'],
  ['subtitle size', 'fontVw'],
  ['playback speed', 'speed'],
  ['loop', 'repeat'],
  ['hide translation', 'zhMode'],
  ['contact support', 'feedback'],
  ['tabs', 'panelTabs'],
  ['version', 'version'],
])('whoever types "%s" finds "%s"', async (query, target) => {
  // Loaded before the search, which calls convert synchronously and so can't wait for texts. The
  // Chinese queries run with English on as well.
  await loadLocale('en');
  const convert = (text: string) => convertText('en', text);
  const hits = searchSettings(query, { studyLang: 'ja', platform: 'mac', titles: TITLES, convert });
  expect(hits.map((hit) => hit.target)).toContain(target);
});

/**
 * Defaults throughout, with the look of a Mac. Cases spread it and override a few fields, so
 * whatever a reset returns comes from those fields or from asking for another platform.
 */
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
  // No change at all is null, not an empty object. The changed studyLang and speed don't count for
  // these two groups.
  expect(defaultsToRestore(['general', 'about'], now, 'mac')).toBeNull();
  // toneTop goes from 0.5 back to 1 and cinema from "below" to "last". Speed is still 2 and stays
  // out, as it isn't restored with the subtitles.
  expect(defaultsToRestore(['subtitles'], now, 'mac')).toEqual({
    settings: { toneTop: 1 },
    float: { bg: UNTOUCHED.float.bg },
    cinema: 'last',
  });
  expect(defaultsToRestore(['save'], now, 'mac')).toEqual({ settings: { cvFont: 'gothic' } });
  // The same snapshot gives another answer on Windows: global has to become false there, and
  // cvFont isn't written. The recorded Control+Alt+Space for play is left out on both platforms.
  expect(defaultsToRestore(['save'], now, 'win')).toEqual({ look: { global: false } });
  const keys = { play: 'Control+Alt+P' };
  const withKeys = { ...UNTOUCHED, look: { ...UNTOUCHED.look, keys } };
  // Control+Alt+P does count as a change, and the whole record of own keys goes back to empty.
  expect(defaultsToRestore(['save'], withKeys, 'mac')).toEqual({ look: { keys: {} } });
});
