/*
 * Checks the way from recognised tokens to subtitle lines: reading whisper's output, cutting
 * sentences, splitting long ones, timing them and planning chunks. Most inputs are plain strings
 * that two helpers turn into tokens and matching speech segments, so expected times can be worked
 * out by counting characters.
 */
import { expect, test } from 'vitest';
import {
  planChunks,
  readVadOutput,
  readWhisperJson,
  type TimedToken,
  toCues,
  wordsToCues,
} from '.';

const encoder = new TextEncoder();

/** A text said at an even pace, 100 ms a character. "|" stands for a second of silence. */
function said(text: string, lateMs = 0): TimedToken[] {
  // With "a|b", a lasts from 0 to 100 and b from 1100 to 1200; the silence leaves a gap but no
  // token.
  let at = lateMs;
  return [...text].flatMap((character) => {
    at += character === '|' ? 1000 : 100;
    return character === '|'
      ? []
      : [{ bytes: encoder.encode(character), start: at - 100, end: at }];
  });
}

/** The speech segments of such a text. */
function heard(text: string) {
  // Has to advance in step with said: "ab|c" gives [0, 200] and [1200, 1300]. Only said can be
  // late, which imitates a recogniser that lags behind the voice detector.
  let at = 0;
  return text.split('|').map((part) => {
    const start = at;
    at += [...part].length * 100 + 1000;
    return [start, at - 1000] as const;
  });
}

const linesOf = (text: string, language?: string, options = {}) =>
  toCues(said(text), heard(text), language, undefined, options).map((cue) => cue.text);

test.each([
  [
    '今日はいい天気ですね。散歩しましょう！？ええ',
    ['今日はいい天気ですね。', '散歩しましょう！？', 'ええ'],
    'ja',
  ],
  [
    'It costs 2.0 now. Mr. Smith, e.g. the U.S. policy.',
    ['It costs 2.0 now.', 'Mr. Smith, e.g. the U.S. policy.'],
    'en',
  ],
  [
    'El Sr. García llama a las 8 a. m. EST. Es J. Pérez, del dott. Rossi.',
    ['El Sr. García llama a las 8 a. m. EST.', 'Es J. Pérez, del dott. Rossi.'],
    'es',
  ],
  ['So am I. The end. Next', ['So am I.', 'The end.', 'Next'], 'en'],
  ['日本 語と good day', ['日本語と good day'], 'ja'],
  ['สวัสดี ครับ| ผมชื่อ', ['สวัสดี ครับ', 'ผมชื่อ'], 'th'],
  ['“Yes,” she said. “No.”', ['“Yes,” she said.', '“No.”'], 'en'],
  ['"Really?" she said. "Now?"', ['"Really?"', 'she said.', '"Now?"'], 'en'],
  ['「行こう。」と言った。「はい」', ['「行こう。」', 'と言った。', '「はい」'], 'ja'],
])('cuts "%s" into sentences', (text, lines, language) => {
  expect(linesOf(text, language)).toEqual(lines);
});

test('splits a sentence that is too long at a comma, a pause or a word, never inside one', () => {
  const clause = '私は昨日友達と一緒に新しい駅の近くの店で';
  const [long, rest] = [
    `${clause}珈琲を飲みながら`,
    'ポッドキャストの話をゆっくりとしていたことが分かっています',
  ];
  // The sentence has 28 + 29 + 29 = 86 characters without its marks, more than the 60 allowed, and
  // the comma leaves parts of 28 and 58.
  expect(linesOf(`${long}、${rest}${rest}。`)[0]).toBe(`${long}、`);
  expect(linesOf(`${long}|${rest}${rest}。`)[0]).toBe(long);
  // With neither comma nor pause, only word boundaries are left. The bounds are MIN_CHARS and
  // LONGEST_LINE.
  for (const line of linesOf(`${long}${rest}${clause}${rest}。`)) {
    expect([...line].length).toBeGreaterThanOrEqual(6);
    expect([...line].length).toBeLessThanOrEqual(60);
    expect(line).not.toMatch(/^(?:キャスト|る|ん|は|の|を)|ポッド$/);
  }
  // The pause lasts 1100 ms, the space included, and so ends a line at 600. The 28 letters behind
  // it exceed 20 and are split after "and", the word end nearest the middle.
  const options = { pauseMs: 600, maxChars: 20 };
  expect(linesOf('no full stop| but a long pause and then some more', 'en', options)).toEqual([
    'no full stop',
    'but a long pause and',
    'then some more',
  ]);
});

test('lines keep apart, last long enough, and know when each character begins', () => {
  // Whisper tells characters late, so its lines are shown earlier than that.
  const text = 'はい。|そうですね。';
  // The first token starts at 350, so its line begins at 0. Character times are not moved early
  // but are capped at the line's end: 1950 becomes 1900.
  expect(toCues(said(text, 350), heard(text))).toEqual([
    { index: 0, begin: 0, end: 300, text: 'はい。', ruby: [], times: [300, 300, 300] },
    {
      index: 1,
      begin: 1300,
      end: 1900,
      text: 'そうですね。',
      ruby: [],
      times: [1650, 1750, 1850, 1900, 1900, 1900],
    },
  ]);
  // The first line would end at 655 but is stretched to 200 ms, which pushes the second from 670
  // to 850. That one ends at 1460 - 350 = 1110.
  const quick = toCues(
    [
      { bytes: encoder.encode('あ。'), start: 1000, end: 1010 },
      { bytes: encoder.encode('い。'), start: 1020, end: 1900 },
    ],
    [],
  );
  expect(quick.map(({ begin, end }) => [begin, end])).toEqual([
    [650, 850],
    [850, 1110],
  ]);
});

test('words of spaced languages are joined with spaces', () => {
  const words = ['Hello', 'there', '.'].map((text, index) => ({
    text,
    start: index * 300,
    end: index * 300 + 200,
    ...(text === '.' && { space: false }),
  }));
  expect(wordsToCues(words, [], 'en-US')[0]?.text).toBe('Hello there.');
  expect(wordsToCues(words, [], 'ja')[0]?.text).toBe('Hellothere.');
});

test("reads whisper's tokens, with halved characters, raw line feeds and unaligned times", () => {
  // Joined from raw bytes, because half a character would not survive being built as a string.
  const token = (text: string | Uint8Array, from: number, aligned: number) =>
    Buffer.concat([
      Buffer.from('{"text": "'),
      Buffer.from(text),
      Buffer.from(
        `", "offsets": {"from": ${from}, "to": ${from + 500}}, "t_dtw": ${aligned}},\n\t`,
      ),
    ]);
  const [head, tail] = [encoder.encode('猫').subarray(0, 1), encoder.encode('猫').subarray(1)];
  const file = Buffer.concat([
    Buffer.from('{"transcription": [{"offsets": {"from": 0, "to": 9}, "tokens": ['),
    token('[_BEG_]', 0, -1),
    token(head, 900, 100),
    token(tail, 1000, 120),
    token('\n', 1400, -1),
    token('dog', 1500, 1.6e2),
    token('late', 9000, 900),
    Buffer.from('{"text": "[_TT_9]"}]}]}'),
  ]);
  // Aligned times count in 10 ms, so 100 means 1000. Each token ends where the next begins, the
  // unaligned line feed falls back on its offset of 1400, and "late", at the very end of the
  // range, is dropped along with the bracketed markers.
  const tokens = readWhisperJson(file, 0, 9000);
  expect(tokens.map(({ start, end }) => [start, end])).toEqual([
    [1000, 1200],
    [1200, 1400],
    [1400, 1600],
    [1600, 9000],
  ]);
  // The halves join into one character that begins with its first byte, and the line feed turns
  // into a space carrying that same time.
  expect(toCues(tokens, []).map(({ text, times }) => [text, times?.slice(0, 2)])).toEqual([
    ['猫 dog', [1000, 1000]],
  ]);
  expect(() => readWhisperJson(encoder.encode('{}'))).toThrow();
});

test('long recordings are cut where nobody speaks', () => {
  const speech = readVadOutput(
    'Detected 2 speech segments:\nSpeech segment 0: start = 0.00, end = 61900.00\nSpeech segment 1: start = 62100.00, end = 180000.00\n',
  );
  // The silence from 619 to 621 s lies within a minute of the wanted 600 s, so the cut is at its
  // middle. No silence is near 1220 s, so that cut falls exactly there.
  expect(planChunks(1_800_000, speech)).toEqual([
    [0, 620_000],
    [620_000, 1_220_000],
    [1_220_000, 1_800_000],
  ]);
  // Exactly one and a half times the target is still left whole.
  expect(planChunks(900_000, speech)).toEqual([[0, 900_000]]);
});
