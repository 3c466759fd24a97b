/*
 * Pins how explanation texts are split, including what comes back when a part is missing.
 */
import { expect, test } from 'vitest';
import {
  examplesOf,
  japaneseRuns,
  splitGloss,
  splitNoteHead,
  standardFormText,
} from './noteParsing';

// Where every line ends with a colon, findIndex gives -1, which is raised to 0, so 只有： is its own
// head and rest stays empty.
test.each([
  ['・先……着\n事先做好', '先……着', ['事先做好']],
  ['两种用法：\n・表示遗憾\n・表示完成', '表示遗憾', ['两种用法：', '・表示完成']],
  ['只有：', '只有：', []],
  ['', '', []],
])('takes the head off %j', (meaning, head, rest) => {
  expect(splitNoteHead(meaning)).toEqual({ head, rest });
});

// OK ends up empty because it has neither kana nor kanji.
test.each([
  ['ておく（先做好）', 'ておく'],
  ['（语气词）', ''],
  ['（a）だ（b）', 'だ'],
  ['OK', ''],
])('the standard form of %j is %j', (form, shown) => {
  expect(standardFormText(form)).toBe(shown);
});

// Kanji alone don't make a text Japanese: 强调 has no kana and goes to chinese.
test('tells Japanese from the Chinese around it', () => {
  expect(splitGloss('のだ（强调）')).toEqual({ japanese: 'のだ', chinese: '（强调）' });
  expect(splitGloss('强调')).toEqual({ japanese: '', chinese: '强调' });
  expect(examplesOf('食べとく＝食べておく＝先吃好；；行っとくね')).toEqual([
    { said: '食べとく', meaning: '食べておく＝先吃好' },
    { said: '行っとくね', meaning: '' },
  ]);
  const runs = japaneseRuns('・「食べ続ける」的口语：い不说。');
  expect(runs.map((run) => (run.isJapanese ? `[${run.text}]` : run.text)).join('')).toBe(
    '・「[食べ続ける]」的口语：[い]不说。',
  );
});
