import { decodeWith } from '../../../../src/textEncoding';
import type { BookContent } from './bookContent';

const DECODERS: ReadonlyMap<number, string> = new Map([
  [932, 'shift_jis'],
  [936, 'gbk'],
  [949, 'euc-kr'],
  [950, 'big5'],
  [1250, 'windows-1250'],
  [1251, 'windows-1251'],
  [1252, 'windows-1252'],
  [1253, 'windows-1253'],
  [1254, 'windows-1254'],
  [1256, 'windows-1256'],
  [874, 'windows-874'],
  [65001, 'utf-8'],
]);

/** What fonts are for, by their `fcharset`. Those for any text go by the document's code page. */
const FONT_DECODERS: ReadonlyMap<number, string> = new Map([
  [77, 'macintosh'],
  [128, 'shift_jis'],
  [129, 'euc-kr'],
  [134, 'gbk'],
  [136, 'big5'],
  [161, 'windows-1253'],
  [162, 'windows-1254'],
  [163, 'windows-1258'],
  [177, 'windows-1255'],
  [178, 'windows-1256'],
  [186, 'windows-1257'],
  [204, 'windows-1251'],
  [222, 'windows-874'],
  [238, 'windows-1250'],
]);

/** Groups that hold no text of the body. */
const LEFT_OUT = new Set(
  `fonttbl colortbl stylesheet info pict object header headerl headerr headerf footer
  footerl footerr footerf footnote generator themedata colorschememapping latentstyles datastore listtable listoverridetable listtext pntext rsidtbl
  xmlnstbl fldinst filetbl revtbl`.split(/\s+/),
);

const WRITTEN: ReadonlyMap<string, string> = new Map([
  ['par', '\n\n'],
  ['sect', '\n\n'],
  ['page', '\n\n'],
  ['row', '\n\n'],
  ['line', '\n'],
  ['tab', ' '],
  ['cell', ' '],
  ['emspace', ' '],
  ['enspace', ' '],
  ['lquote', '‘'],
  ['rquote', '’'],
  ['ldblquote', '“'],
  ['rdblquote', '”'],
  ['endash', '–'],
  ['emdash', '—'],
  ['bullet', '•'],
]);

const SIGNS: ReadonlyMap<string, string> = new Map([
  ['\\', '\\'],
  ['{', '{'],
  ['}', '}'],
  ['~', ' '],
  ['_', '-'],
  ['\r', '\n\n'],
  ['\n', '\n\n'],
]);

/** An escaped byte, a control word with its number, a control sign, a brace, a line's end, or text. */
const TOKENS =
  /\\'(?<hex>..?)|\\(?<word>[a-z]{1,32})(?<number>-?\d{1,10})? ?|\\(?<sign>[^a-z'])|(?<brace>[{}])|[\r\n]+|(?<text>[^\\{}\r\n]+)/gis;

interface Group {
  readonly isLeftOut: boolean;
  /** How many characters stand behind a Unicode escape for programs that don't know it. */
  readonly fallbacks: number;
  readonly font: number;
}

/** The text of an RTF document whose bytes were read as one character each. */
export function rtfToText(rtf: string): string {
  const codePage = Number(rtf.match(/\\ansicpg(\d+)/)?.[1] ?? 1252);
  const common = DECODERS.get(codePage) ?? 'windows-1252';
  const defaults: Group = {
    isLeftOut: false,
    fallbacks: 1,
    font: Number(rtf.match(/\\deff(\d+)/)?.[1] ?? 0),
  };
  /** By the numbers of the fonts. */
  const decoders = new Map<number, string>();
  const enclosing: Group[] = [];
  const written: string[] = [];
  let group = defaults;
  let pending: number[] = [];
  let decoder = common;
  let toSkip = 0;

  function flush() {
    if (pending.length === 0) return;
    written.push(decodeWith(decoder, Uint8Array.from(pending)));
    pending = [];
  }
  /** A character's two bytes can have a change of font between them. */
  function addByte(byte: number) {
    const next = decoders.get(group.font) ?? common;
    const isSecond =
      next !== decoder && decodeWith(decoder, Uint8Array.from(pending)).endsWith('\ufffd');
    if (next !== decoder && !isSecond) flush();
    if (pending.length === 0) decoder = next;
    pending.push(byte);
    if (isSecond) flush();
  }
  function write(text: string | undefined) {
    if (group.isLeftOut || text === undefined) return;
    flush();
    written.push(text);
  }

  const tokens = new RegExp(TOKENS);
  for (let token = tokens.exec(rtf); token; token = tokens.exec(rtf)) {
    const { hex, word, number, sign, brace, text } = token.groups ?? {};
    if (hex !== undefined) {
      if (toSkip > 0) toSkip--;
      else if (!group.isLeftOut && /^[\da-f]{2}$/i.test(hex)) addByte(Number.parseInt(hex, 16));
    } else if (word !== undefined) {
      const value = Number(number);
      if (word === 'bin') tokens.lastIndex += Math.max(0, value || 0);
      else if (LEFT_OUT.has(word)) group = { ...group, isLeftOut: true };
      else if (word === 'f' && number) group = { ...group, font: value };
      else if (word === 'plain') group = { ...group, font: defaults.font };
      else if (word === 'fcharset') {
        const ofFont = FONT_DECODERS.get(value);
        if (ofFont) decoders.set(group.font, ofFont);
      } else if (word === 'uc' && number) group = { ...group, fallbacks: Math.max(0, value) };
      else if (word === 'u' && number) {
        write(String.fromCharCode(value));
        if (!group.isLeftOut) toSkip = group.fallbacks;
      } else write(WRITTEN.get(word));
    } else if (sign !== undefined) write(SIGNS.get(sign));
    else if (brace !== undefined) {
      flush();
      if (brace === '{') {
        enclosing.push(group);
        if (rtf.startsWith('\\*', tokens.lastIndex)) group = { ...group, isLeftOut: true };
      } else group = enclosing.pop() ?? defaults;
    } else if (text !== undefined && !group.isLeftOut) {
      const rest = text.slice(toSkip);
      toSkip = Math.max(0, toSkip - text.length);
      // The second byte of a character can stand there as a plain letter.
      if (pending.length === 0 && /^[\0-\x7f]*$/.test(rest)) write(rest || undefined);
      else for (let at = 0; at < rest.length; at++) addByte(rest.charCodeAt(at));
    }
  }
  flush();
  return written.join('');
}

/** A letter that a program could not write: "Mis?rables", "?douard", "Caf? de Paris". */
const LOST_LETTER = /\?(?=\p{L}|\s+\p{Ll})/u;

/**
 * The document's own name for itself. Programs that cannot write a letter leave a question mark. Some
 * say it all again in Unicode, and the text mostly has it, too.
 */
function aboutOf(rtf: string, field: 'title' | 'author', text: string): string {
  const codePage = rtf.match(/\\ansicpg\d+/)?.[0] ?? '';
  const found = [...rtf.matchAll(new RegExp(`\\{\\\\${field} ([^{}]{1,500})\\}`, 'g'))]
    .map(([, value]) => rtfToText(`${codePage} ${value}`).trim())
    .filter((value) => /\p{L}/u.test(value));
  const whole =
    found.find((value) => !value.includes('?')) ?? found.find((value) => !LOST_LETTER.test(value));
  if (whole !== undefined || found[0] === undefined) return whole ?? '';
  const likeIt = new RegExp(found[0].replace(/[^\p{L}\p{N}]/gu, '.'), 'u');
  return text.match(likeIt)?.[0] ?? '';
}

export function readRtf(rtf: string): BookContent {
  const text = rtfToText(rtf);
  return { title: aboutOf(rtf, 'title', text), author: aboutOf(rtf, 'author', text), text };
}
