import { commonPrefixLength, hasKanji, isKatakana, katakanaToHiragana } from '../kana';
import { type KanaLemmaPin, pinFor } from './entriesByHand';
import { fallbackCodes, fittingCodes } from './partsOfSpeech';

/** An entry as the dictionary file holds it. */
export type RawJmdictEntry = readonly [
  kanji: readonly string[],
  kana: readonly string[],
  pos: readonly string[],
  /** English glosses, sense by sense. */
  senses: readonly (readonly string[])[],
  common: 0 | 1,
  /** Per sense: codes of part of speech and use, separated by blanks. */
  tags?: readonly string[],
  /** Per sense: when or how it is used. */
  notes?: readonly string[],
];

export interface JmdictEntry {
  readonly kanji: readonly string[];
  readonly kana: readonly string[];
  readonly pos: readonly string[];
  readonly senses: readonly (readonly string[])[];
  readonly common: boolean;
  readonly tags?: readonly string[];
  readonly notes?: readonly string[];
}

export interface LookupQuery {
  readonly lemma: string;
  readonly reading: string;
  /** The analyser's part of speech, with or without its sub-levels. */
  readonly pos: string;
}

export interface JmdictIndex {
  /** Entries written in this form, the commonest first. */
  idsOf(form: string): readonly number[];
  entry(id: number): RawJmdictEntry;
}

export function buildJmdictIndex(entries: readonly RawJmdictEntry[]): JmdictIndex {
  // Most forms belong to one entry: a bare number spares a hundred thousand lists.
  const ids = new Map<string, number | number[]>();
  const add = (form: string, id: number) => {
    const known = ids.get(form);
    if (known === undefined) ids.set(form, id);
    else if (typeof known !== 'number') {
      if (known.at(-1) !== id) known.push(id);
    } else if (known !== id) ids.set(form, [known, id]);
  };
  for (const [id, [kanji, kana]] of entries.entries()) {
    for (const form of kanji) add(form, id);
    for (const form of kana) add(form, id);
  }
  return {
    idsOf(form) {
      const known = ids.get(form) ?? [];
      return typeof known === 'number' ? [known] : known;
    },
    entry(id) {
      const entry = entries[id];
      if (!entry) throw new RangeError(`No dictionary entry ${id}`);
      return entry;
    },
  };
}

function matchesPin([kanji, kana]: RawJmdictEntry, { keb, reb }: KanaLemmaPin): boolean {
  if (keb === '' && kanji.length > 0) return false;
  if (keb && !kanji.includes(keb)) return false;
  return reb === undefined || kana.includes(reb);
}

/** The matching ones, or all when none match. */
function prefer<T>(values: readonly T[], matches: (value: T) => boolean): readonly T[] {
  const matching = values.filter(matches);
  return matching.length > 0 ? matching : values;
}

function sharedReading([, kana]: RawJmdictEntry, reading: string): number {
  const lengths = kana.map((form) => commonPrefixLength(katakanaToHiragana(form), reading));
  return Math.max(0, ...lengths);
}

function toJmdictEntry(raw: RawJmdictEntry): JmdictEntry {
  const [kanji, kana, pos, senses, common, tags, notes] = raw;
  return {
    kanji,
    kana,
    pos,
    senses,
    common: common === 1,
    ...(tags && { tags }),
    ...(notes && { notes }),
  };
}

/** ちらりと means what ちらり does, and お便り are 便り. */
function coreOf(lemma: string, pos: string): string {
  // no-i18n: parts of speech
  if (pos === '副詞') return lemma.replace(/(?<=..)と$/, '');
  return pos === '名詞' && hasKanji(lemma) ? lemma.replace(/^[おご]/, '') : lemma;
}

/** The one entry that the word most likely means here. */
export function lookupJmdict(index: JmdictIndex, query: LookupQuery): JmdictEntry | undefined {
  const { lemma } = query;
  if (!lemma) return undefined;
  const pos = query.pos.split('-', 1)[0] ?? '';
  const kanaLemma = katakanaToHiragana(lemma);
  const pin = pinFor(lemma, pos) ?? pinFor(kanaLemma, pos);
  if (pin === 'no-entry') return undefined;

  const isFitting = fittingCodes(pos);
  const fits = ([, , codes]: RawJmdictEntry) => !isFitting || codes.some(isFitting);
  const direct = index.idsOf(lemma);
  const isDirectEnough = !pin && direct.some((id) => fits(index.entry(id)));
  const ids =
    isDirectEnough || kanaLemma === lemma
      ? direct
      : new Set([...direct, ...index.idsOf(kanaLemma)]);
  let candidates: readonly RawJmdictEntry[] = Array.from(ids, (id) => index.entry(id));
  const verb = `${lemma}る`;
  if (candidates.length === 0 && isKatakana(lemma) && index.idsOf(verb).length > 0) {
    // The analyser cuts new verbs before their ending: ググ + る. The name シゲ is not 茂る, though.
    // no-i18n: a part of speech
    return lookupJmdict(index, { lemma: verb, reading: '', pos: '動詞' });
  }

  const core = coreOf(lemma, pos);
  if (candidates.length === 0 && core !== lemma) {
    const entry = lookupJmdict(index, { lemma: core, reading: '', pos });
    const kana = [katakanaToHiragana(query.reading) || lemma];
    return entry && { ...entry, kanji: [], kana };
  }

  if (pin) candidates = prefer(candidates, (entry) => matchesPin(entry, pin));
  else if (!candidates.some(fits)) {
    const isFallback = fallbackCodes(pos);
    if (isFallback) candidates = candidates.filter(([, , codes]) => codes.some(isFallback));
    // ぎしぎし is a sound before it is a plant. no-i18n: a part of speech
    else if (pos === '副詞') candidates = prefer(candidates, ([kanji]) => kanji.length === 0);
  }
  // じょうぶな箱 is sturdy: 上部 is no adjective. no-i18n: a part of speech
  const isNa = query.pos.startsWith('名詞-形容動詞語幹') && !hasKanji(lemma);
  const describes = ([, , codes]: RawJmdictEntry) => Number(isNa && codes.includes('adj-na'));
  const reading = katakanaToHiragana(query.reading);
  const [best] = prefer(candidates, fits)
    .map((entry) => ({ entry, shared: sharedReading(entry, reading) }))
    .sort(
      (a, b) =>
        b.shared - a.shared || b.entry[4] - a.entry[4] || describes(b.entry) - describes(a.entry),
    );
  return best && toJmdictEntry(best.entry);
}

/** The entry's kana form that is closest to a reading. */
export function bestKana(entry: Pick<JmdictEntry, 'kana'>, reading: string): string | undefined {
  const wanted = katakanaToHiragana(reading);
  let best = entry.kana[0];
  let most = 0;
  for (const form of entry.kana) {
    const shared = commonPrefixLength(katakanaToHiragana(form), wanted);
    if (shared > most) [best, most] = [form, shared];
  }
  return best;
}
