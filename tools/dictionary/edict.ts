// Reads the EDICT file: one line for each pair of a spelling and its reading.
import { readFileSync } from 'node:fs';

export interface EdictSense {
  readonly pos: readonly string[];
  /** Use, field and dialect codes. */
  readonly tags: readonly string[];
  readonly glosses: readonly string[];
}

export interface EdictLine {
  readonly spelling: string;
  /** Equals the spelling where that is kana already. */
  readonly kana: string;
  readonly senses: readonly EdictSense[];
  readonly common: boolean;
  /** The spelling or the reading is outdated or irregular. */
  readonly unusual: boolean;
}

/**
 * Tested on one code at a time and anchored at both ends, so a word in brackets that merely begins
 * like a code doesn't count as one.
 */
const POS =
  /^(?:adj(?:-[a-z]+)?|adv(?:-to)?|aux(?:-v|-adj)?|conj|cop|ctr|exp|int|n|n-(?:adv|suf|pref|t|pr)|num|pn|pref|prt|suf|unc|v[1-5][a-z0-9-]*|v[iknrstz]|vs-[a-z]|v-unspec)$/;
const USE = new Set(
  (
    'abbr arch chn col dated derog fam fem hist hon hum id joc litf m-sl male net-sl obs obsc ' +
    'on-mim poet pol proverb quote rare sens sl uk vulg yoji anat archit astron baseb biochem ' +
    'biol bot Buddh bus chem Christn comp econ engr finc food geol geom hanaf law ling logic MA ' +
    'mahj math med mil music pathol pharm phil photo physics physiol politics print psych Shinto ' +
    'shogi sports stat sumo telec tradem vidg zool'
  ).split(' '),
);
const DIALECT = /^(?:ksb|ktb|kyb|osb|tsb|thb|tsug|kyu|rkb|nab|hob|bra):$/;
const SPELLING = /^(?:iK|ik|io|oK|ok|ateji|gikun)$/;

/**
 * Filled group by group while a gloss is read; `text` is what is left of it after the groups taken
 * so far.
 */
interface Marks {
  readonly pos: string[];
  readonly tags: string[];
  unusual: boolean;
  opensSense: boolean;
  text: string;
}

/** Takes the groups in brackets off the start of a gloss, as far as they are codes. */
function readMarks(gloss: string): Marks {
  const marks: Marks = { pos: [], tags: [], unusual: false, opensSense: false, text: gloss };
  for (;;) {
    // A group with a space in it, such as "(of a person)", doesn't match and stays in the gloss.
    // "(n) (1) (col) dog" loses three groups: `pos` is n, `tags` is col, `opensSense` is true and
    // "dog" is left.
    const group = marks.text.match(/^\(([^()\s]+)\) ?/);
    const codes = group?.[1]?.split(',');
    if (!group || !codes) return marks;
    // All codes of a group must be of one kind. A mixed group like "(n,col)" passes no test, so
    // reading ends there and the group stays in the text.
    if (codes.every((code) => /^\d+$/.test(code))) marks.opensSense = true;
    else if (codes.every((code) => POS.test(code))) marks.pos.push(...codes);
    else if (codes.every((code) => USE.has(code))) marks.tags.push(...codes);
    else if (codes.every((code) => DIALECT.test(code))) marks.tags.push('dial');
    else if (codes.every((code) => SPELLING.test(code))) {
      // Ateji and gikun are taken off too, but don't make the line unusual.
      if (!/^(?:ateji|gikun)$/.test(codes[0] ?? '')) marks.unusual = true;
    } else return marks;
    marks.text = marks.text.slice(group[0].length);
  }
}

function parseEdictLine(line: string): EdictLine | undefined {
  // Without a match all four are undefined, so an empty line gives no entry.
  const [, spelling, kana, body] = line.match(/^(\S+)(?: \[([^\]]+)\])? \/(.+)\/$/) ?? [];
  if (!spelling || !body || spelling.startsWith('　')) return undefined;
  const senses: { pos: string[]; tags: string[]; glosses: string[] }[] = [];
  let common = false;
  let unusual = false;
  for (const field of body.split('/')) {
    if (field === '(P)') {
      common = true;
      continue;
    }
    const marks = readMarks(field);
    unusual ||= marks.unusual;
    let sense = senses.at(-1);
    // The first field opens a sense even without a number; later ones without a number add to the
    // last sense. "/(n) (1) dog/hound/(2) spy/" gives dog and hound, then spy, which takes over
    // the n because it names no part of speech itself.
    if (!sense || marks.opensSense) {
      sense = {
        pos: marks.pos.length ? marks.pos : (sense?.pos ?? []),
        tags: marks.tags,
        glosses: [],
      };
      senses.push(sense);
    }
    if (marks.text) sense.glosses.push(marks.text);
  }
  return { spelling, kana: kana ?? spelling, senses, common, unusual };
}

/** Debian's package `edict` puts the file here. */
const SOURCE = '/usr/share/edict/edict';

export function readEdict(path = SOURCE): EdictLine[] {
  return new TextDecoder('euc-jp')
    .decode(readFileSync(path))
    .split('\n')
    .map(parseEdictLine)
    .filter((line) => line !== undefined);
}

/**
 * The two kana blocks lie 0x60 apart: カ (U+30AB) becomes か (U+304B). The long mark ー is outside
 * the range and stays.
 */
export const toHiragana = (text: string) =>
  text.replace(/[ァ-ヶ]/g, (kana) => String.fromCharCode(kana.charCodeAt(0) - 0x60));
