/*
 * Feeds small caption files to parseJson3 and checks the cues that come back: their ends, their
 * joined rows, and what is merged, dropped or refused. The helper line builds the events that have
 * text, and a | in its text starts another segment, so a case can break a row between segments.
 */
import { expect, test } from 'vitest';
import { parseJson3 } from '.';

const line = (begin: number, text: string, duration?: number) => ({
  tStartMs: begin,
  ...(duration !== undefined && { dDurationMs: duration }),
  segs: text.split('|').map((utf8) => ({ utf8 })),
});

// A length is cut at the next begin: 5000 + 4000 gives 9000, cut to 6000. The last line has no
// length and stays 2000, until 8000.
test.each([
  {
    name: 'a pause of the next line',
    lines: [line(5000, 'a', 4000), line(6000, 'b')],
    ends: [6000, 8000],
  },
  {
    name: 'lines that begin together',
    lines: [line(1000, 'a'), line(1000, 'b'), line(3000, 'c', 500)],
    ends: [3000, 3000, 3500],
  },
  { name: 'a file out of order', lines: [line(9000, 'b', 10), line(0, 'a', 10)], ends: [10, 9010] },
])('the ends of $name', ({ lines, ends }) => {
  const cues = parseJson3(JSON.stringify({ events: [{ tStartMs: 0, id: 1 }, ...lines] }), 'en');
  expect(cues.map(({ end }) => end)).toEqual(ends);
});

test.each([
  { lang: 'ja', text: '今日は\n|いい天気', joined: '今日はいい天気' },
  { lang: 'zh-Hans', text: 'iPhone\n15', joined: 'iPhone 15' },
  { lang: 'en', text: 'Hello \n world\n', joined: 'Hello world' },
  { lang: 'ja', text: '明日(あした)', joined: '明日' },
])('joins the rows of "$text"', ({ lang, text, joined }) => {
  const [cue] = parseJson3(JSON.stringify({ events: [line(0, ' \n'), line(1, text)] }), lang);
  expect(cue?.text).toBe(joined);
});

// The row at 2500 has only blanks and zero-width spaces, so it is dropped before ends are worked
// out and does not cut the first cue, which lasts until 3000.
test('shows what is said at one time, and nothing that is unseen', () => {
  const events = [
    line(1000, 'はい', 2000),
    line(1000, '\u200b|いいえ|\u200b', 2000),
    line(1000, 'はい', 2000),
    line(2500, '\u200b \u200b', 100),
    line(4000, 'うん', 500),
  ];
  const cues = parseJson3(JSON.stringify({ events }), 'ja');
  expect(cues.map(({ end, text }) => [end, text])).toEqual([
    [3000, 'はい\nいいえ'],
    [4500, 'うん'],
  ]);
});

test('tells another file from captions', () => {
  expect(() => parseJson3('<title>Sorry…</title>', 'en')).toThrow('YouTube 字幕解析失败');
  expect(() => parseJson3('{"events":{}}', 'en')).toThrow('YouTube 字幕解析失败');
});
