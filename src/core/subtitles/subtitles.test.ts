/*
 * Runs whole subtitle files and single payloads through the parsers and compares the cues. Most
 * files mix good blocks with damaged ones, so a wrong result may come from a block that should
 * have been skipped as well as from the one that is listed. The expected cues are in order of
 * time, not of the file. Each format has its own group, after one for the readings in parentheses
 * that the formats share.
 */
import { describe, expect, test } from 'vitest';
import type { Cue } from '../cue';
import { mergeParenRuby, parseAss, parseAssFormat, parseSrt, parseVtt } from '.';

/**
 * Leaves out index, ruby, times and ref, so a test that cares about those has to compare them
 * itself.
 */
const timed = (cues: readonly Cue[]) => cues.map(({ begin, end, text }) => [begin, end, text]);

describe('readings in parentheses', () => {
  // A reading is lifted out only if it is kana and stands right after kanji. これ(かな) fails the
  // second rule and 東京(Tokyo) the first, so both stay in the text. The two kinds of parentheses
  // may be mixed.
  test.each([
    { raw: '漢字(かんじ)を', text: '漢字を', ruby: [{ start: 0, end: 2, reading: 'かんじ' }] },
    {
      raw: 'あの人々（ひとびと)',
      text: 'あの人々',
      ruby: [{ start: 2, end: 4, reading: 'ひとびと' }],
    },
    { raw: 'これ(かな)と東京(Tokyo)', text: 'これ(かな)と東京(Tokyo)', ruby: [] },
    {
      raw: '私(わたし)の本(ほん)',
      text: '私の本',
      ruby: [
        { start: 0, end: 1, reading: 'わたし' },
        { start: 2, end: 3, reading: 'ほん' },
      ],
    },
  ])('$raw', ({ raw, ...expected }) => expect(mergeParenRuby(raw, [])).toEqual(expected));

  // Markup offsets count the raw text, where 名前 is at 7 to 9. Taking out (わたし) removes five units,
  // three of kana and two parentheses, which gives 2 to 4.
  test('move readings from markup with the text', () => {
    expect(mergeParenRuby('私(わたし)の名前', [{ start: 7, end: 9, reading: 'なまえ' }])).toEqual({
      text: '私の名前',
      ruby: [
        { start: 0, end: 1, reading: 'わたし' },
        { start: 2, end: 4, reading: 'なまえ' },
      ],
    });
  });
});

describe('SubRip', () => {
  test('reads what people write, in the order of time', () => {
    const file = [
      '\ufeff2',
      '00:00:03,5 --> 00:00:04.25 X1:10 --> 9',
      '<i>Not</i> {\\an8}<b class="x">now</b> <c.a>!</c>',
      '{\\an8}',
      ' -- please --> ',
      ' \t',
      '0:00:01 --> 000:00:02,05', // the number is missing
      '漢字(かんじ)',
      '',
      '',
      '3',
      'soon --> 00:00:09,000',
      'The time is unreadable',
      '',
      '4',
      '00:00:03,500 --> 00:00:05,000',
      'Said at the same time',
      '5', // the empty row is missing
      '00:00:06,000 --> 00:00:07,000',
      'Said later',
      '',
      '5',
      '00:00:08,000 --> 00:00:09,000',
      '<i></i>',
      '',
      '6',
      '00:00:09,000 --> 00:0', // the file was cut off
    ];
    // The row with only {\an8} vanishes, while the one with an arrow but no times stays as text.
    // <c.a> stays too, since only the listed style tags are removed. The fractions 5, 25 and 05
    // become 500, 250 and 50 ms.
    const cues = [
      [1000, 2050, '漢字'],
      [3500, 4250, 'Not now <c.a>!</c>\n -- please --> '],
      [3500, 5000, 'Said at the same time'],
      [6000, 7000, 'Said later'],
    ];
    for (const lineEnd of ['\n', '\r\n', '\r\r\n', '\r']) {
      const read = parseSrt(file.join(lineEnd));
      expect(timed(read)).toEqual(cues);
      // The block at 1000 comes second in the file but gets index 0, so the numbers follow the
      // order of time.
      expect(read.map(({ index }) => index)).toEqual([0, 1, 2, 3]);
    }
  });

  test('goes on below an empty row until the next subtitle is counted and timed', () => {
    const file = `1
00:00:01,000 --> 00:00:02,000
- Tom &amp; I

- Who?

2
00:00:03,000 --> 00:00:04,000


Ten

9

And eight

3

00:00:05,000 --> 00:00:06,000

Double

spaced

4`;
    // An empty row does not end a subtitle here. The 9 stays as text because no timing follows it,
    // but the 3 is a number, since a timing comes after its empty row.
    const cues = [
      [1000, 2000, '- Tom & I\n- Who?'],
      [3000, 4000, 'Ten\n9\nAnd eight'],
      [5000, 6000, 'Double\nspaced'],
    ];
    expect(timed(parseSrt(file))).toEqual(cues);
    // Cuts off the last empty row and the 4, so a number left at the very end must not become text
    // of the last cue.
    expect(timed(parseSrt(file.slice(0, -3)))).toEqual(cues);
    // With a WEBVTT heading, runsOn is false and the empty row ends the cue, so the note below it
    // is not taken for speech.
    const renamed = `WEBVTT\n\n${file.slice(2).replace('- Who?', 'NOTE Later')}`;
    expect(timed(parseSrt(renamed))[0]).toEqual([1000, 2000, '- Tom & I']);
  });

  test('takes no longer than the length of a strange file asks for', () => {
    // Mostly openings that never close, the worst case for a pattern that searches on to the end
    // from each of them.
    const strange = ['{\\', '<font ', '漢', '(あ', '\r', '-->', '00:'].map((part) =>
      part.repeat(200_000),
    );
    const start = process.threadCpuUsage();
    const file = `00:00:01,000 --> 00:00:02,000\n${strange.join('x\n')}`;
    parseSrt(file);
    parseVtt(file);
    parseAss(`[Events]\nDialogue: 0,0:00:01.00,0:00:02.00,,,,,,,${strange.join('')}`);
    // The usage is in microseconds, so this compares milliseconds. It counts the time of this
    // thread on the processor, which waiting for other programs does not add to.
    expect(process.threadCpuUsage(start).user / 1000).toBeLessThan(20_000); // hours, if one pattern were careless
  });
});

describe('WebVTT', () => {
  test('reads times with and without hours, points or settings', () => {
    const file = `WEBVTT - a title

STYLE
::cue { color: red }

NOTE 00:01.000

intro
00:01.000 --> 01:00:02.000 align:start position:0%
<v Ann>Hello &amp; <i>goodbye</i> < now

00:00:03,500 --> 00:00:04,000
With commas

00:00:05 --> 00:00:06.000
Without fractions

7 ref:2000
00:00:00.500 --> 00:00:00.900
First`;
    // One hour and two seconds make 3,602,000. The block whose begin has no fraction is left out,
    // because the time expression demands three digits after the point or comma. The lone <
    // survives, as no closing mark follows it.
    expect(timed(parseVtt(file.replaceAll('\n', '\r\n')))).toEqual([
      [500, 900, 'First'],
      [1000, 3_602_000, 'Hello & goodbye < now'],
      [3500, 4000, 'With commas'],
    ]);
  });

  test.each(['\r', '\r\n', '\n\r'])('reads lines that end with %j', (lineEnd) => {
    const lines = [
      'WEBVTT',
      '',
      '00:01.000 --> 00:02.000',
      'One',
      '',
      '00:03.000 --> 00:04.000',
      'Two',
    ];
    // Joined by \r, the text has six lone returns against one line feed, so returns count as line
    // ends. Joined by \n\r, four lone returns stand against seven line feeds, so the returns are
    // simply removed.
    expect(timed(parseVtt(`${lines.join(lineEnd)}\n`))).toEqual([
      [1000, 2000, 'One'],
      [3000, 4000, 'Two'],
    ]);
  });

  // The number has to end the identifier, and ref: has to stand at its start or after a blank.
  // Cases without a ref expect undefined.
  test.each([
    { identifier: '12 ref:3400', ref: 3400 },
    { identifier: 'ref:7', ref: 7 },
    { identifier: 'xref:7' },
    { identifier: 'ref:7 b' },
    { identifier: 'ref:7\nb' },
  ])('finds the time in the standard recording in "$identifier"', ({ identifier, ref }) => {
    const [cue] = parseVtt(`${identifier}\n00:01.000 --> 00:02.000\nText`);
    expect(cue?.ref).toBe(ref);
  });

  // Times are held within the cue and never go back: 9000 is cut to the end at 2000, and 1100
  // after 1500 stays 1500. Characters before the first stamp take the begin of the cue. A second
  // reading in one ruby element spans from the start of the element, hence 0 to 2 for じ.
  test.each([
    {
      payload: '<00:00:01.000>こ<00:00:01.200>ん<00:00:09.000>に',
      text: 'こんに',
      times: [1000, 1200, 2000],
    },
    {
      payload: '&lrm;&quot;Tom&#39;s&quot;&nbsp;&amp;lt; &#x3c;&Eacute;t&eacute;&gt; &x; R&D',
      text: '"Tom\'s"\xa0&lt; <Été> &x; R&D',
    },
    {
      payload: '&amp;<00:01.500>&lt;b&gt;<ruby>漢<rt>&amp;</rt></ruby>',
      text: '&<b>漢',
      times: [1000, 1500, 1500, 1500, 1500],
      ruby: [{ start: 4, end: 5, reading: '&' }],
    },
    {
      payload: 'あ<00:01.500>い\n<00:01.100>う',
      text: 'あい\nう',
      times: [1000, 1500, 1500, 1500],
    },
    {
      payload: '<c.ja><ruby>漢<rt.small>かん</rt>字<rt>じ</rt></ruby></c>',
      text: '漢字',
      ruby: [
        { start: 0, end: 1, reading: 'かん' },
        { start: 0, end: 2, reading: 'じ' },
      ],
    },
    // The readings taken out of the text leave no place for times.
    {
      payload: '<00:01.200>私(わたし)の<ruby>名前<rt>なまえ</rt></ruby>',
      text: '私の名前',
      ruby: [
        { start: 0, end: 1, reading: 'わたし' },
        { start: 2, end: 4, reading: 'なまえ' },
      ],
    },
  ])('reads the payload $payload', ({ payload, ruby = [], ...expected }) => {
    // Whole cues are compared, so a case that lists no times also proves that none are given.
    expect(parseVtt(`00:00:01.000 --> 00:00:02.000\n${payload}`)).toEqual([
      { index: 0, begin: 1000, end: 2000, ruby, ...expected },
    ]);
  });
});

describe('ASS', () => {
  test('keeps the spoken lines', () => {
    const file = `[Script Info]
Dialogue: 0,0:00:00.00,0:00:01.00,Default,,0,0,0,,Not in the events

[V4+ Styles]
Format: Text, Start, End

[Events]
Format: Layer, Start, End, Style, Name, MarginL, MarginR, MarginV, Effect, Text
Comment: 0,0:00:01.00,0:00:02.00,Default,,0,0,0,,A comment
Dialogue: 0,0:00:05.00,0:00:06.00,Default,,0,0,0,Banner;5,{\\k20}ka{\\k30}raoke\\N {\\i1}two{\\i0}\\hlines
Dialogue: 0,0:00:01.50,0:00:03.5,Default,,0,0,0,,Hello, 世界(せかい)
Dialogue: 0,0:00:01.00,0:00:02.00,Default,,0,0,0,FX,An effect
Dialogue: 0,0:00:01.00,0:00:02.00,Main-Furigana,,0,0,0,,かな
Dialogue: 0,0:00:01.00,0:00:02.00,Default,,0,0,0,,{\\an7\\p1}m 0 0 l 9 9{\\p0}
Dialogue: 0,0:00:01.00,0:00:01.05,Default,,0,0,0,,{\\pos(1,1)}A moving sign
Dialogue: 0,soon,0:00:02.00,Default,,0,0,0,,No time
Dialogue: 0,0:00:07.00,0:00:08.00,Default,,0,0,0,,{\\an8}
Dialogue: 0,0:00:08.00,0:00:09`;
    // The fraction counts hundredths here, so 3.5 ends at 3050, where SubRip would read 3500. The
    // text keeps its own commas, \N starts a new row and \h becomes a space.
    expect(timed(parseAss(file))).toEqual([
      [1500, 3050, 'Hello, 世界'],
      [5000, 6000, 'karaoke\ntwo lines'],
    ]);
  });

  // The sign at 2-5 overlaps lines that are not placed and is left out. The one at 3-4 only
  // touches its neighbours, 1-3 and 4-5, and stays. In the second case the placed lines share
  // their times with speech and are kept all the same.
  test.each([
    {
      title: 'leaves signs out while somebody speaks',
      lines: [
        '0-1 ねえ',
        '1-3 行くよ',
        '2-5 {\\an5\\pos(1,1)}立入禁止',
        '3-4 {\\move(1,1,2,2)}あぶない',
        '4-5 {\\an8}どこ',
        '5-6 うん',
        '6-7 ほら',
      ],
      kept: 'ねえ 行くよ あぶない どこ うん ほら',
    },
    {
      title: 'keeps a language that is placed',
      lines: ['1-3 行くよ', '1-3 {\\pos(1,1)}走吧', '5-6 うん', '5-6 {\\pos(1,1)}好的'],
      kept: '行くよ 走吧 うん 好的',
    },
  ])('$title', ({ lines, kept }) => {
    // Turns "1-3 text" into a Dialogue row from second 1 to second 3, so times here have one
    // digit. There is no Format row, so parseAss has to manage without one.
    const events = lines.map((line) =>
      line.replace(/(.)-(.) /, 'Dialogue: 0,0:00:0$1.00,0:00:0$2.00,,,0,0,0,,'),
    );
    const cues = parseAss(`[Events]\n${events.join('\n')}`);
    expect(cues.map(({ text }) => text).join(' ')).toBe(kept);
  });

  test('finds the columns, if the text comes last enough', () => {
    // Style is named after the text and so gets -1, just like Effect, which is not named at all.
    const columns = { start: 0, end: 1, style: -1, effect: -1, text: 2 };
    expect(parseAssFormat(' Start, END,text, Style')).toEqual(columns);
    expect(parseAssFormat('Start, Text, End')).toBeNull();
    expect(parseAssFormat('Start, End')).toBeNull();
  });
});
