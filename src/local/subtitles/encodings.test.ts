/*
 * Checks that an encoding is recognised from bytes alone, by sending short subtitles through a
 * real browser page. The page turns its TextDecoder round to encode a text, then hands the bytes
 * to decodeSubtitleBytes without naming the encoding. Text, encoding and the lack of suspicion
 * must all come back as expected. PAGE puts readBack on the global object, where the tests call it
 * by name, so the page has to be open before the first case.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../../fixtures/browser';
import type { SubtitleEncoding } from './encodings';

// The pages' own decoders are asked: those of other platforms know fewer characters. They only
// decode, so the bytes of a text are found by turning the decoder round.
const PAGE = `
import { decodeSubtitleBytes } from './src/local/subtitles/decodeSubtitleBytes';

function encoderOf(encoding) {
  const decoder = new TextDecoder(encoding);
  const codes = new Map();
  const learn = (...code) => {
    const character = decoder.decode(Uint8Array.from(code));
    if ([...character].length === 1 && !codes.has(character)) codes.set(character, code);
  };
  for (let lead = 0; lead < 256; lead++) learn(lead);
  for (let lead = 0x81; lead < 0xff; lead++) for (let trail = 0x40; trail < 0xff; trail++) learn(lead, trail);
  return (text) => [...text].flatMap((character) => {
    // Vietnamese writes tones apart from their letters.
    const parts = character.normalize('NFD');
    const tone = parts.match(/[\\u0300\\u0301\\u0303\\u0309\\u0323]/)?.[0] ?? '';
    const code = codes.get(character) ??
      [codes.get(parts.replace(tone, '').normalize('NFC')), codes.get(tone)].flat();
    if (code.includes(undefined)) throw new Error(encoding + ' has no ' + character);
    return code;
  });
}

globalThis.readBack = (text, encoding) =>
  decodeSubtitleBytes(Uint8Array.from(encoderOf(encoding)(text)));
`;

let browser: BrowserPage;
// One page serves all the cases: readBack builds its encoder anew on each call and keeps nothing
// between them.
beforeAll(async () => {
  browser = await openBrowserPage('<!doctype html>', PAGE);
});
afterAll(() => browser.close());

/**
 * Each line becomes a numbered cue of 900 ms, one second after the last: the third runs from
 * 00:00:02,000 to 00:00:02,900. The seconds have room for one digit, so ten lines are the limit.
 */
const subtitles = (lines: readonly string[]) =>
  lines
    .map((line, at) => `${at + 1}\r\n00:00:0${at},000 --> 00:00:0${at},900\r\n${line}`)
    .join('\r\n\r\n');

const SIMPLIFIED = ['对不起，我睡着了。', '今天真的很开心。', '我们一起走到车站吧？'];
const TRADITIONAL = ['對不起，我睡著了。', '今天真的很開心。', '我們一起走到車站吧？'];
const JAPANESE = ['ごめん、寝ちゃってた。', '今日は本当に楽しかったね。', '一緒に駅まで歩こうか？'];
/**
 * No kanji here: beside TRADITIONAL, kana alone shows that the file is partly Japanese.
 */
const KANA = ['ごめんね。', 'たのしかった。', 'いっしょにあるこうか？'];
const KOREAN = ['미안, 자고 있었어.', '오늘 정말 즐거웠어.', '역까지 같이 걸을까?'];
const RUSSIAN = ['Прости, я спал.', 'Сегодня было очень весело.', 'Пройдёмся до станции?'];
const FRENCH = ['Désolé, je dormais.', 'C’était vraiment bien.', 'On marche jusqu’à la gare ?'];
const GERMAN = ['Tut mir leid.', 'Es war wirklich schön heute.', 'Gehen wir zu Fuß?'];
const SPANISH = ['Perdona, dormía.', '¡Qué bien lo pasamos hoy!', '¿Vamos a la estación?'];
const PORTUGUESE = ['Desculpa, eu dormi.', 'Hoje foi muito bom.', 'Vamos a pé até a estação?'];
/**
 * windows-1258 has no single byte for a letter like ỗ, so the page writes ô and then the tone. The
 * expected text still has them as one character.
 */
const VIETNAMESE = ['Xin lỗi, tôi ngủ quên.', 'Hôm nay thật là vui.', 'Chúng ta đi bộ nhé?'];
const THAI = ['ขอโทษนะ ฉันหลับไป', 'วันนี้สนุกมากจริงๆ', 'เดินไปสถานีด้วยกันไหม'];
const ARABIC = ['آسف، كنت نائما.', 'كان اليوم ممتعا حقا.', 'هل نمشي معا إلى المحطة؟'];
/**
 * Puts two languages into one cue, line by line. The second list must be at least as long as the
 * first, or "undefined" is written into the text.
 */
const both = (first: readonly string[], second: readonly string[]) =>
  first.map((line, at) => `${line}\r\n${second[at]}`);

// A row encodes the same text in each of its encodings, one after another in a single test, so the
// first that fails hides those behind it.
test.each<{ lines: readonly string[]; encodings: readonly SubtitleEncoding[] }>([
  { lines: SIMPLIFIED, encodings: ['gb18030'] },
  { lines: TRADITIONAL, encodings: ['big5', 'gb18030'] },
  { lines: JAPANESE, encodings: ['shift_jis', 'euc-jp', 'gb18030'] },
  { lines: both(KANA, TRADITIONAL), encodings: ['big5', 'gb18030'] },
  { lines: both(FRENCH, SIMPLIFIED).slice(0, 1), encodings: ['gb18030'] },
  { lines: KOREAN, encodings: ['euc-kr'] },
  { lines: RUSSIAN, encodings: ['windows-1251', 'koi8-r', 'ibm866'] },
  { lines: RUSSIAN.map((line) => line.toUpperCase()), encodings: ['windows-1251', 'koi8-r'] },
  { lines: FRENCH, encodings: ['windows-1252'] },
  { lines: GERMAN, encodings: ['windows-1252'] },
  { lines: SPANISH, encodings: ['windows-1252'] },
  { lines: PORTUGUESE, encodings: ['windows-1252'] },
  { lines: VIETNAMESE, encodings: ['windows-1258'] },
  { lines: THAI, encodings: ['windows-874'] },
  { lines: ARABIC, encodings: ['windows-1256'] },
])('reads $lines.0 in $encodings', async ({ lines, encodings }) => {
  const text = subtitles(lines);
  for (const encoding of encodings) {
    // The call travels as source code. JSON.stringify turns the line breaks and quotes of the text
    // into escapes, which keeps it one valid string literal.
    const read = await browser.page.evaluate(`readBack(${JSON.stringify(text)}, '${encoding}')`);
    // The right text under the wrong encoding fails too.
    expect(read).toEqual({ text, encoding, suspicious: false });
  }
});
