/*
 * Decodes bytes whose text and encoding are known, and compares. The round trips run in a browser
 * page, opened once and shared, where PAGE leaves `readBack` as a global for `evaluate` to call.
 * The tests after them call the decoders directly in the test's own process.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../fixtures/browser';
import { encodeText } from '../../fixtures/encodeText';
import { decodeDocument, decodeText } from './decodeText';
import { decodeWith, type TextEncoding } from './encodings';

// The pages' own decoders are asked: those of other platforms know fewer characters.
const PAGE = `
import { decodeText } from './src/textEncoding';
import { encodeText } from './fixtures/encodeText';

globalThis.readBack = (text, encoding) => decodeText(encodeText(text, encoding));
`;

let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage('<!doctype html>', PAGE);
});
afterAll(() => browser.close());

const subtitles = (lines: readonly string[]) =>
  lines
    .map((line, at) => `${at + 1}\r\n00:00:0${at},000 --> 00:00:0${at},900\r\n${line}`)
    .join('\r\n\r\n');

const SIMPLIFIED = ['对不起，我睡着了。', '今天真的很开心。', '我们一起走到车站吧？'];
const TRADITIONAL = ['對不起，我睡著了。', '今天真的很開心。', '我們一起走到車站吧？'];
const JAPANESE = ['ごめん、寝ちゃってた。', '今日は本当に楽しかったね。', '一緒に駅まで歩こうか？'];
const KANA = ['ごめんね。', 'たのしかった。', 'いっしょにあるこうか？'];
const KOREAN = ['미안, 자고 있었어.', '오늘 정말 즐거웠어.', '역까지 같이 걸을까?'];
const RUSSIAN = ['Прости, я спал.', 'Сегодня было очень весело.', 'Пройдёмся до станции?'];
/**
 * Désolé in windows-1252 reads DÈsolÈ in macintosh. The second È follows a small letter, which the
 * guess does not count, and so the two encodings can be told apart.
 */
const FRENCH = ['Désolé, je dormais.', 'C’était vraiment bien.', 'On marche jusqu’à la gare ?'];
const GERMAN = ['Tut mir leid.', 'Es war wirklich schön heute.', 'Gehen wir zu Fuß?'];
const SPANISH = ['Perdona, dormía.', '¡Qué bien lo pasamos hoy!', '¿Vamos a la estación?'];
const PORTUGUESE = ['Desculpa, eu dormi.', 'Hoje foi muito bom.', 'Vamos a pé até a estação?'];
/**
 * Decoding windows-1258 ends in NFC, so these letters have to be composed too, or the comparison
 * fails.
 */
const VIETNAMESE = ['Xin lỗi, tôi ngủ quên.', 'Hôm nay thật là vui.', 'Chúng ta đi bộ nhé?'];
const THAI = ['ขอโทษนะ ฉันหลับไป', 'วันนี้สนุกมากจริงๆ', 'เดินไปสถานีด้วยกันไหม'];
const ARABIC = ['آسف، كنت نائما.', 'كان اليوم ممتعا حقا.', 'هل نمشي معا إلى المحطة؟'];
/**
 * Pairs by index: `second` must be at least as long, or "undefined" gets into the text.
 */
const both = (first: readonly string[], second: readonly string[]) =>
  first.map((line, at) => `${line}\r\n${second[at]}`);

test.each<{ lines: readonly string[]; encodings: readonly TextEncoding[] }>([
  { lines: SIMPLIFIED, encodings: ['gb18030'] },
  { lines: TRADITIONAL, encodings: ['big5', 'gb18030'] },
  { lines: JAPANESE, encodings: ['shift_jis', 'euc-jp', 'gb18030'] },
  { lines: both(KANA, TRADITIONAL), encodings: ['big5', 'gb18030'] },
  { lines: both(FRENCH, SIMPLIFIED).slice(0, 1), encodings: ['gb18030'] },
  { lines: KOREAN, encodings: ['euc-kr'] },
  { lines: RUSSIAN, encodings: ['windows-1251', 'koi8-r', 'ibm866'] },
  { lines: RUSSIAN.map((line) => line.toUpperCase()), encodings: ['windows-1251', 'koi8-r'] },
  { lines: FRENCH, encodings: ['windows-1252', 'macintosh'] },
  { lines: GERMAN, encodings: ['windows-1252', 'macintosh'] },
  { lines: SPANISH, encodings: ['windows-1252', 'macintosh'] },
  { lines: PORTUGUESE, encodings: ['windows-1252', 'macintosh'] },
  { lines: VIETNAMESE, encodings: ['windows-1258'] },
  { lines: THAI, encodings: ['windows-874'] },
  { lines: ARABIC, encodings: ['windows-1256'] },
])('reads $lines.0 in $encodings', async ({ lines, encodings }) => {
  const text = subtitles(lines);
  for (const encoding of encodings) {
    const read = await browser.page.evaluate(`readBack(${JSON.stringify(text)}, '${encoding}')`);
    expect(read).toEqual({ text, encoding, suspicious: false });
  }
});

test('a Chinese file that has lost some bytes is not taken for Thai', () => {
  const more = [
    '你在说什么呢？',
    '别担心，没事的。',
    '他昨天没有来上班。',
    '这件事情我不能告诉你。',
  ];
  let read = 0;
  // `read` counts only bytes from 128 up, and the 7th, 18th, 29th and so on are dropped. The 7th
  // is the first half of the first comma, so its other half pairs with the start of 我 and the
  // shift goes on from there.
  const kept = encodeText([...SIMPLIFIED, ...more].join('\n'), 'gb18030').filter(
    (byte) => byte < 128 || read++ % 11 !== 6,
  );
  expect(decodeText(kept).encoding).toBe('gb18030');
});

const PAGE_TEXT = 'Été';
const declared = (name: string) => `<html><head><meta charset="${name}"></head>${PAGE_TEXT}</html>`;

// windows-1250 is no encoding that the guess can return, so only the declaration leads to it.
// Bytes that are proper UTF-8 win over a declared Shift_JIS, and an unknown name makes the decoder
// throw, which leads to the guess. ISO-2022-JP is found by its escape sequence before UTF-8 is
// tried, since its seven-bit bytes would pass as that.
test.each([
  { text: `<?xml version="1.0" encoding="windows-1250"?>Łódź`, encoding: 'windows-1250' },
  { text: declared('ISO-8859-15'), encoding: 'iso-8859-15' },
  // Converted since, or declared by someone who could not know.
  { text: declared('Shift_JIS'), encoding: 'utf-8' },
  { text: declared('unheard-of'), encoding: 'windows-1252' },
  { text: '吾輩は猫である。', encoding: 'iso-2022-jp' },
])('reads the document $text, written in $encoding', ({ text, encoding }) => {
  expect(decodeDocument(encodeText(text, encoding))).toBe(text);
});

// 방 and 一 are in the older tables, between or beside characters that `missingFrom` may have to
// supply. The last 0xa4 is half a character, which must vanish without leaving a U+FFFD.
test.each([
  { encoding: 'euc-kr', bytes: [0x8c, 0x63, 0xb9, 0xe6], text: '똠방' },
  { encoding: 'big5', bytes: [0xc6, 0xa1, 0xa4, 0x40, 0xfb, 0x48, 0xa4], text: '①一嘅' },
])('knows the later characters of $encoding on every platform', ({ encoding, bytes, text }) => {
  expect(decodeWith(encoding, Uint8Array.from(bytes))).toBe(text);
});
