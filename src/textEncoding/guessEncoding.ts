import { lazy } from '../state/lazy';
import { allCommonHanzi } from './commonHanzi';
import { decodeWith, type TextEncoding } from './encodings';

/** How well the bytes read in an encoding: 1 is usual for a file that was written in it. */
interface Reading {
  readonly encoding: TextEncoding;
  readonly fitness: number;
}

const NOT_ASCII = /[^\0-\x7f]/g;

/** By character: common ones of Chinese and Japanese count for, unlikely ones against. */
const points = lazy(() => new Map([...allCommonHanzi].map((character) => [character, 1])));

function pointsOf(unit: string): number {
  let its = points().get(unit);
  if (its === undefined) {
    if (/[\u3041-\u3096\u309d-\u309f\u30a1-\u30fa\u30fc-\u30ff]/.test(unit)) its = 2;
    else if (/[\ufffd\ue000-\uf8ff]/.test(unit)) its = -5;
    else its = /[\uff61-\uff9f]/.test(unit) ? -1 : 0;
    points().set(unit, its);
  }
  return its;
}

/** For each character of Chinese. Japanese has more. */
const USUAL_POINTS = 0.75;

function readEastAsian(bytes: Uint8Array): Reading {
  let best: Reading = { encoding: 'gb18030', fitness: 0 };
  let most = Number.NEGATIVE_INFINITY;
  for (const encoding of ['gb18030', 'shift_jis', 'big5', 'euc-jp'] as const) {
    const units = decodeWith(encoding, bytes).match(NOT_ASCII) ?? [];
    const sum = units.reduce((total, unit) => total + pointsOf(unit), 0);
    if (sum <= most) continue;
    most = sum;
    // Damage spoils what follows it in its line, and says nothing against the rest.
    const good = units.reduce((total, unit) => total + Math.max(0, pointsOf(unit)), 0);
    best = { encoding, fitness: Math.min(1, good / units.length / USUAL_POINTS) };
  }
  return best;
}

// no-i18n: letters of other languages
const [ACCENTED, VIETNAMESE] = [
  'àâäáãåæçéèêëíìîïñóòôöõøœúùûüýÿß“”‘’„«»–—…¿¡°ªº€£\xa0',
  'àảãáạăằẳẵắặâầẩẫấậđèẻẽéẹêềểễếệìỉĩíịòỏõóọôồổỗốộơờởỡớợùủũúụưừửữứựỳỷỹýỵ“”‘’…–',
];

/** Accents and quotation marks stand alone or in pairs among Latin letters, and no capital after a small letter. */
function amongLatin(marks: string): RegExp {
  const capitals = [...marks].map((mark) => mark.toUpperCase()).filter((mark) => mark > '\x7f');
  const mark = `(?:[${marks}]|(?<![a-z])[${capitals.join('')}])`;
  return new RegExp(
    `(?<![^\\0-\\x7f])(?:${mark}|(?<=[A-Za-z])${mark}{2}|${mark}{2}(?=[A-Za-z]))(?![^\\0-\\x7f])`,
    'g',
  );
}

/** Letters of other scripts don't touch Latin ones. */
const apartFromLatin = (letters: string) => new RegExp(`(?<![a-z])[${letters}](?![a-z])`, 'gi');

const CYRILLIC = { letters: apartFromLatin('оеатнислрв'), share: 0.64 };

interface Alphabet {
  readonly encoding: TextEncoding;
  /** The commonest characters outside ASCII, where they belong. */
  readonly letters: RegExp;
  /** Their usual share of all characters outside ASCII. */
  readonly share: number;
}

const ALPHABETS: readonly Alphabet[] = [
  // A file that was cut or mended in the wrong encoding still reads well for the most part.
  { encoding: 'utf-8', letters: /[^\0-\x7f\ufffd]/g, share: 1 },
  { encoding: 'windows-1252', letters: amongLatin(ACCENTED), share: 1 },
  { encoding: 'macintosh', letters: amongLatin(ACCENTED), share: 1 },
  { encoding: 'windows-1251', ...CYRILLIC },
  { encoding: 'koi8-r', ...CYRILLIC },
  { encoding: 'ibm866', ...CYRILLIC },
  {
    encoding: 'euc-kr',
    letters: apartFromLatin(
      '이그가어아요지다내는고있니하리거을게야에나안은해말한난기도수네서자우사제만래들',
    ),
    share: 0.5,
  },
  { encoding: 'windows-1256', letters: apartFromLatin('الينمتأكره'), share: 0.64 },
  { encoding: 'windows-874', letters: apartFromLatin('าเนรอกม่้งีัยวลไทหส'), share: 0.7 },
  { encoding: 'windows-1258', letters: amongLatin(VIETNAMESE), share: 1 },
];

function readAlphabet(bytes: Uint8Array, { encoding, letters, share }: Alphabet): Reading {
  const text = decodeWith(encoding, bytes);
  const all = text.match(NOT_ASCII)?.length ?? 0;
  const common = text.match(letters)?.join('').length ?? 0;
  return { encoding, fitness: Math.min(1, common / all / share) };
}

const LINE_FEED = 10;
const ENOUGH_BYTES = 64 * 1024;

/** The lines that tell something: those with bytes outside ASCII. No encoding has a line feed inside. */
function evidenceIn(bytes: Uint8Array): Uint8Array {
  const evidence = new Uint8Array(Math.min(bytes.length, ENOUGH_BYTES));
  let size = 0;
  for (let start = 0; start < bytes.length && size < evidence.length; ) {
    const end = bytes.indexOf(LINE_FEED, start) + 1 || bytes.length;
    const line = bytes.subarray(start, Math.min(end, start + evidence.length - size));
    if (line.some((byte) => byte > 127)) {
      evidence.set(line, size);
      size += line.length;
    }
    start = end;
  }
  return evidence.subarray(0, size);
}

/** Any text has some of an alphabet's letters. */
const LEAST_FITNESS = 0.4;

/** The encoding in which bytes that are no proper UTF-8 read best. */
export function guessEncoding(bytes: Uint8Array): TextEncoding {
  const evidence = evidenceIn(bytes);
  const readings = ALPHABETS.map((alphabet) => readAlphabet(evidence, alphabet)).filter(
    ({ fitness }) => fitness >= LEAST_FITNESS,
  );
  // A single accent can look like a common Chinese character, so Chinese must be better, not equal.
  const best = [...readings, readEastAsian(evidence)].reduce((first, next) =>
    next.fitness > first.fitness ? next : first,
  );
  return best.encoding;
}
