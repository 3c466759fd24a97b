// Simplified to Traditional Chinese with Taiwan wording. Japanese inside a text stays as written.
import { isRecord } from '../outsideData/checks';

export interface HantTables {
  readonly _note?: string;
  readonly chars: Readonly<Record<string, string>>;
  /** The interface's own words; no phrase reaches into them. */
  readonly terms: Readonly<Record<string, string>>;
  /** Text whose conversion depends on the neighbouring characters. */
  readonly phrases: Readonly<Record<string, string>>;
  /** Whole interface texts. */
  readonly full: Readonly<Record<string, string>>;
  /** Japanese words in kanji that look Chinese. */
  readonly japanese?: readonly string[];
}

const CJK = /[\u3400-\u9fff]/;
const KANA = /[\u3041-\u3093\u30a1-\u30f6\u30fc]/;
const KANA_CLASS = '\u3041-\u3093\u30a1-\u30f6\u30fc\u309d\u309e\u30fd\u30fe\u301c';
const KANJI_CLASS = '\u4e00-\u9faf\u3005\u3006';
/** Kana with the kanji before and between them; kanji after the last kana are Chinese again. */
const JP_RUN = new RegExp(`[${KANJI_CLASS}${KANA_CLASS}]*[${KANA_CLASS}]`, 'g');
/** Both scripts have them: they only take the place of rare variants. */
const IN_BOTH = /[才吃床群秘核峰唇梁痴灶粽皂著徵夥矽麴醯吒]/;
const CACHE_MAX = 4000;

// While a text is converted, pieces set aside stand in it as marker, index, marker.
const TERM_OPEN = '\ue000';
const TERM_CLOSE = '\ue001';
const PHRASE_OPEN = '\ue002';
const PHRASE_CLOSE = '\ue003';
const JP_OPEN = '\ue004';
const JP_CLOSE = '\ue005';

/** Keys by their first character, the longest first. */
type KeySet = ReadonlyMap<string, readonly string[]>;

interface Prepared {
  readonly tables: HantTables;
  readonly full: ReadonlyMap<string, string>;
  readonly terms: KeySet;
  readonly phrases: KeySet;
  readonly japanese: KeySet;
  /** Characters that only Traditional Chinese has. */
  readonly traditional: ReadonlySet<string>;
}

let prepared: Prepared | undefined;
const cache = new Map<string, string>();

function keySet(keys: readonly string[]): KeySet {
  const byLongest = [...keys].sort((a, b) => b.length - a.length);
  return Map.groupBy(byLongest, (key) => key.charAt(0));
}

/** Replaces every key in `text`, from the left, the longest one at each place. */
function replaceKeys(text: string, keys: KeySet, replace: (key: string) => string): string {
  let result = '';
  let kept = 0;
  for (let at = 0; at < text.length; ) {
    const key = keys.get(text.charAt(at))?.find((candidate) => text.startsWith(candidate, at));
    if (!key) {
      at++;
      continue;
    }
    result += text.slice(kept, at) + replace(key);
    at += key.length;
    kept = at;
  }
  return kept === 0 ? text : result + text.slice(kept);
}

/** Pieces taken out of a text, to be put back at the end. */
function createPieces(open: string, close: string) {
  const pieces: string[] = [];
  const placeholders = new RegExp(`${open}(\\d+)${close}`, 'g');
  return {
    setAside: (piece: string) => `${open}${pieces.push(piece) - 1}${close}`,
    restore: (text: string) =>
      pieces.length === 0 ? text : text.replace(placeholders, (_, index) => pieces[index] ?? ''),
  };
}

/** Converts what stands around the Japanese of a text. */
function convertChinese(text: string, japanese: KeySet, convert: (text: string) => string): string {
  const pieces = createPieces(JP_OPEN, JP_CLOSE);
  const chinese = replaceKeys(text.replace(JP_RUN, pieces.setAside), japanese, pieces.setAside);
  return pieces.restore(convert(chinese));
}

function convertPiecewise(text: string, { tables, terms, phrases }: Prepared): string {
  const termPieces = createPieces(TERM_OPEN, TERM_CLOSE);
  const phrasePieces = createPieces(PHRASE_OPEN, PHRASE_CLOSE);
  let rest = replaceKeys(text, terms, (key) => termPieces.setAside(tables.terms[key] ?? key));
  rest = replaceKeys(rest, phrases, (key) => phrasePieces.setAside(tables.phrases[key] ?? key));
  rest = rest.replace(/[\u3400-\u9fff]/g, (char) => tables.chars[char] ?? char);
  return termPieces.restore(phrasePieces.restore(rest));
}

/** Unchanged as long as the tables are not in: await `loadHant` where that matters. */
export function toHant(text: string): string {
  if (!prepared || !CJK.test(text)) return text;
  const cached = cache.get(text);
  if (cached !== undefined) return cached;
  const core = text.trim();
  const whole = prepared.full.get(core);
  const hasJapanese = () =>
    KANA.test(text) || prepared?.tables.japanese?.some((word) => text.includes(word));
  if (whole !== undefined && !hasJapanese()) {
    const start = text.indexOf(core);
    return text.slice(0, start) + whole + text.slice(start + core.length);
  }
  const known = prepared;
  const result = convertChinese(text, known.japanese, (chinese) =>
    convertPiecewise(chinese, known),
  );
  if (cache.size >= CACHE_MAX) cache.clear();
  cache.set(text, result);
  return result;
}

/** Some characters are in both scripts and stand for several in one of them: most decide. */
function isTraditional(text: string, { tables, traditional }: Prepared): boolean {
  let balance = 0;
  for (const char of text) {
    if (traditional.has(char)) balance++;
    else if (char in tables.chars) balance--;
  }
  return balance > 0;
}

/**
 * What is taught or translated keeps its words, only its characters change by `convert`. Japanese
 * and what is Traditional already stay as written.
 */
export function contentToHant(text: string, convert: (text: string) => string): string {
  if (!prepared || !CJK.test(text) || isTraditional(text, prepared)) return text;
  return convertChinese(text, prepared.japanese, convert);
}

/** Whether tables are in: these, or earlier ones, which stay. */
export function installHant(tables: HantTables | undefined): boolean {
  if (prepared) return true;
  if (!tables) return false;
  const { chars, terms, phrases, full, japanese = [] } = tables;
  if (![chars, terms, phrases, full].every(isRecord)) return false;
  prepared = {
    tables,
    full: new Map(Object.entries(full)),
    terms: keySet(Object.keys(terms)),
    phrases: keySet(Object.keys(phrases)),
    japanese: keySet(japanese),
    traditional: new Set(
      Object.values(chars).filter((char) => !(char in chars) && !IN_BOTH.test(char)),
    ),
  };
  return true;
}

/** Makes `toHant` convert. */
export async function loadHant(): Promise<void> {
  if (!prepared) installHant((await import('./zh-hant/tables.json')).default);
}
