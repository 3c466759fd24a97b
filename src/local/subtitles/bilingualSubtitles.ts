import type { Cue } from '../../core/cue';
import { halfOf, type LanguageHalf } from './languageHalf';
import { guessLatinLanguage, latinPoints, wordsOf } from './latinLanguages';
import { groupCuesByTime, type LineGroup, type ScriptLine } from './lineGroups';

const isMost = (some: readonly unknown[], all: readonly unknown[]) => some.length * 2 > all.length;

function splitByScript(
  groups: readonly LineGroup[],
  kanjiLang: 'ja' | 'zh',
): readonly LanguageHalf[] | null {
  /** Greek, for example, is no language here, and yet no part of the English above it. */
  function scriptOf({ lang, text }: ScriptLine) {
    if (lang === 'zh') return kanjiLang;
    return lang === 'none' && /\p{L}/u.test(text) ? 'unknown' : lang;
  }

  const byScript = Map.groupBy(
    groups.flatMap((group) => group.lines),
    scriptOf,
  );
  byScript.delete('none');
  const [one, other] = [...byScript].sort((a, b) => b[1].length - a[1].length);
  if (!one || !other) return null;
  const scripts = [one[0], other[0]];
  const has = (group: LineGroup, script: string) =>
    group.lines.some((line) => scriptOf(line) === script);
  const pairs = groups.filter((group) => scripts.every((script) => has(group, script)));
  if (!isMost(pairs, groups)) return null;
  return [one, other].map(([script, its]) => {
    const lang = script === 'latin' || script === 'none' ? guessLatinLanguage(its) : script;
    return halfOf(lang, groups, (group) =>
      // A row of numbers belongs to whom has nothing else.
      group.lines.filter((line) =>
        has(group, script) ? scriptOf(line) === script : !scripts.includes(scriptOf(line)),
      ),
    );
  });
}

type Shares = ReadonlyMap<string, number>;

/** How much of a text each word makes up. */
function sharesOf(rows: readonly string[]): Shares {
  const words = wordsOf(rows.join('\n').toLowerCase());
  const shares = new Map<string, number>();
  for (const word of words) shares.set(word, (shares.get(word) ?? 0) + 1 / words.length);
  return shares;
}

const likeness = (a: Shares, b: Shares) =>
  [...a].reduce((sum, [word, share]) => sum + Math.min(share, b.get(word) ?? 0), 0);

/** Two languages are less than half as alike as each is to itself, whichever they are. */
function areForeign(first: readonly string[], last: readonly string[]): boolean {
  const halvesOf = (rows: readonly string[]) =>
    [0, 1].map((parity) => sharesOf(rows.filter((_, index) => index % 2 === parity)));
  const [[a, b], [c, d]] = [halvesOf(first), halvesOf(last)] as [Shares[], Shares[]];
  if (!a || !b || !c || !d) return false;
  return (likeness(a, d) + likeness(b, c)) * 2 < likeness(a, b) + likeness(c, d);
}

/** A few points more for one language than for another can be chance. */
const CLEAR_POINTS = 4;

/** The languages of the first and of the last rows, where they are clearly two. */
function languagesOf(first: readonly string[], last: readonly string[]) {
  const [ofFirst, ofLast] = [first, last].map((rows) => latinPoints(rows.join('\n')));
  const [one, other] = [ofFirst?.[0]?.lang, ofLast?.[0]?.lang];
  const lead = (points: typeof ofFirst) => {
    const of = (lang: string | undefined) =>
      points?.find((each) => each.lang === lang)?.points ?? 0;
    return of(one) - of(other);
  };
  const areClear = lead(ofFirst) >= CLEAR_POINTS && lead(ofLast) <= -CLEAR_POINTS;
  return one && other && areClear && areForeign(first, last) ? { one, other } : null;
}

/** How clearly a lone row must be of one language to be left out of the other. */
const CLEAR_LEAN = 0.5;

/**
 * Languages with the same letters are told apart by all first rows and all last rows together: a
 * single row says too little.
 */
function splitByRows(groups: readonly LineGroup[]): readonly LanguageHalf[] | null {
  const pairs = groups.filter(({ lines }) => lines.length > 1);
  if (!isMost(pairs, groups)) return null;
  const first = pairs.map(({ lines }) => lines[0]?.text ?? '');
  const last = pairs.map(({ lines }) => lines.at(-1)?.text ?? '');
  const languages = languagesOf(first, last);
  if (!languages) return null;

  const [inFirst, inLast] = [sharesOf(first), sharesOf(last)];
  /** Above zero for words that the first rows have more of. */
  const leanOf = ({ text }: ScriptLine) =>
    wordsOf(text.toLowerCase()).reduce((sum, word) => {
      const [a, b] = [inFirst.get(word) ?? 0, inLast.get(word) ?? 0];
      return a + b > 0 ? sum + (a - b) / (a + b) : sum;
    }, 0);

  /** Where the first language ends and where the second begins. */
  function cutsOf({ lines }: LineGroup): readonly [number, number] {
    const leans = lines.map(leanOf);
    const [lean = 0] = leans;
    if (lines.length === 1) return [lean > -CLEAR_LEAN ? 1 : 0, lean > CLEAR_LEAN ? 1 : 0];
    // Both say the same: they are about equally long, and both begin anew.
    const length = lines.reduce((sum, { text }) => sum + text.length, 0);
    let [best, most, sum, before] = [1, Number.NEGATIVE_INFINITY, 0, 0];
    for (const [index, line] of lines.slice(0, -1).entries()) {
      sum += leans[index] ?? 0;
      before += line.text.length;
      const isGoingOn = /^\p{Ll}/u.test(lines[index + 1]?.text ?? '');
      const fitness = 2 * sum - Math.abs(2 * before - length) / length - (isGoingOn ? 2 : 0);
      if (fitness > most) [best, most] = [index + 1, fitness];
    }
    return [best, best];
  }
  return [
    halfOf(languages.one, groups, (group) => group.lines.slice(0, cutsOf(group)[0])),
    halfOf(languages.other, groups, (group) => group.lines.slice(cutsOf(group)[1])),
  ];
}

/**
 * The halves of a file in which most cues hold two languages. One in Chinese and a language that is
 * known here is none of these; `kanjiLang` tells what kanji without kana are.
 */
export function splitPairs(
  cues: readonly Cue[],
  kanjiLang: 'ja' | 'zh',
): readonly LanguageHalf[] | null {
  const groups = groupCuesByTime(cues);
  return splitByScript(groups, kanjiLang) ?? splitByRows(groups);
}
