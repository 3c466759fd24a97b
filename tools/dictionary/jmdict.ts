// Turns Debian's `edict` package into dict/jmdict-lite.json.gz.
import otherSpellings from '../../src/text/analyser/otherSpellings.generated.json';
import joinedWords from '../../src/text/readings/joinedWords.generated.json';
import { WORDS_BY_HAND } from '../../src/text/readings/wordsByHand';
import { nodeAnalyser } from '../nodeAnalyser';
import { correct } from './corrections';
import { type EdictLine, type EdictSense, readEdict, toHiragana } from './edict';
import { readAnalyserWords } from './ipadic';
import { KANA_BONUS, likeliestFirst, RARE, type SpellingCost, spellingCosts } from './likelihood';
import { writeGzippedJson } from './output';
import { potentialVerbs } from './potentialVerbs';
import { readGlosses } from './zhGloss';

/** An entry as the application reads it: see `src/text/lookup/jmdict.ts`. */
export type RawEntry = [
  kanji: string[],
  kana: string[],
  pos: string[],
  senses: string[][],
  common: 0 | 1,
  tags?: string[],
  notes?: string[],
];

const isKana = (text: string) => /^[ぁ-ゖゝゞァ-ヺー・]+$/.test(text);
/**
 * Keeps the first of equal values in its place, on which the ranking of spellings in `toEntry`
 * relies.
 */
const unique = <T>(values: readonly T[]) => [...new Set(values)];

/** The file repeats an entry for each spelling: lines with one content and a shared form belong together. */
function groupLines(lines: readonly EdictLine[]): EdictLine[][] {
  const groups: EdictLine[][] = [];
  // Groups are compared only within the same content, so words that merely sound alike stay apart.
  const byContent = new Map<string, { forms: Set<string>; group: EdictLine[] }[]>();
  for (const line of lines) {
    const content = JSON.stringify(line.senses);
    // The reading is compared in hiragana, so that a katakana reading meets its hiragana twin.
    const forms = [line.spelling, toHiragana(line.kana)];
    const siblings = byContent.get(content) ?? [];
    byContent.set(content, siblings);
    const joined = siblings.filter((sibling) => forms.some((form) => sibling.forms.has(form)));
    // A line can link groups that had nothing in common until now: after 甲/あ and 乙/い, a line 甲/い
    // belongs to both. The first group then takes in the lines and forms of the others, which are
    // removed from the list.
    const [first, ...others] = joined;
    if (!first) {
      siblings.push({ forms: new Set(forms), group: [line] });
      continue;
    }
    first.group.push(line);
    for (const form of forms) first.forms.add(form);
    for (const other of others) {
      first.group.push(...other.group);
      for (const form of other.forms) first.forms.add(form);
      siblings.splice(siblings.indexOf(other), 1);
    }
  }
  for (const siblings of byContent.values()) groups.push(...siblings.map(({ group }) => group));
  return groups;
}

/**
 * A Latin name of a species, as in "wolf (Canis lupus)".
 */
const SPECIES = /\([A-Z][a-z]+ [a-z]+[,)]/;
/**
 * In letters, kana included.
 */
const [LONGEST_COMPOUND, LONGEST_EXPRESSION] = [5, 9];
const DEAD = /^(?:obsc|obs|arch|rare|comp)$/;
const SPOKEN = /^(?:col|sl|net-sl|m-sl|vulg|derog|on-mim|fam)$/;

/**
 * Keys may carry a reading, as `金|きん` does; only the spelling before the bar is compared.
 */
const glossed = new Set(Array.from(readGlosses().keys(), (key) => key.replace(/\|.*/, '')));
/** 根に持つ has Chinese, and who reads none wants to know it, too. */
const isGlossed = ([kanji, kana]: RawEntry) =>
  (kanji.length > 0 ? kanji : kana).some((form) => glossed.has(form));

/**
 * The analyser names most words of a text itself. Of the words that it doesn't know, those are kept
 * that a learner may meet: everyday speech and compounds of everyday kanji.
 */
function isWorthKeeping(entry: RawEntry, senses: readonly EdictSense[], everyday: Set<string>) {
  const [kanji, kana, pos] = entry;
  const everySense = (test: RegExp) =>
    senses.every(({ tags }) => tags.some((tag) => test.test(tag)));
  // The order of these tests matters: a word that is dead in every sense is dropped even if it was
  // once slang, while one spoken sense is enough to keep any other word, however long or rare its
  // kanji.
  if (everySense(DEAD)) return false;
  if (senses.some(({ tags }) => tags.some((tag) => SPOKEN.test(tag)))) return true;
  if (senses.every(({ glosses }) => SPECIES.test(glosses.join('/')))) return false;
  if (!kanji.length) return (kana[0] ?? '').length <= 6;
  const longest = pos.includes('exp') ? LONGEST_EXPRESSION : LONGEST_COMPOUND;
  // One spelling that is short enough and has only letters met in common words will do.
  return kanji.some(
    (form) => form.length <= longest && [...form].every((letter) => everyday.has(letter)),
  );
}

/** Where a loanword comes from: "coffee (eng: coffee, dut: koffie)", "(wasei: office lady)". */
const ORIGIN = / ?\((?:[a-z]{3}|wasei):[^()]*(?:\([^()]*\)[^()]*)*\)/g;

/**
 * "(at sentence end) isn't it" becomes the note "at sentence end" and the gloss "isn't it". Only
 * the first gloss is searched, and a note with no gloss behind it stays where it is.
 */
function withNote(sense: EdictSense): { note: string; glosses: readonly string[] } {
  const glosses = sense.glosses.map((gloss) => gloss.replace(ORIGIN, ''));
  const [first = '', ...rest] = glosses;
  const [, note, gloss] = first.match(/^\((at sentence[^)]*)\) (.+)$/) ?? [];
  return note && gloss ? { note, glosses: [gloss, ...rest] } : { note: '', glosses };
}

function toEntry(group: readonly EdictLine[], costOf: SpellingCost) {
  // All lines of a group have the same senses, so the first can speak for them.
  const senses = (group[0]?.senses ?? []).filter(({ glosses }) => glosses.length);
  const oftenKana = senses.some(({ tags }) => tags.includes('uk'));
  // The penalties decide before the analyser's cost does: a common spelling with a cost of 9,000
  // stands before an uncommon one with 4,000, which counts as 34,000. They serve this order only
  // and don't enter the cost of the entry.
  const ranked = group
    .map((line) => ({
      ...line,
      cost:
        costOf(line.spelling, line.kana) + (line.common ? 0 : 30_000) + (line.unusual ? 60_000 : 0),
    }))
    .sort((a, b) => a.cost - b.cost);
  const spellings = group.map((line) => costOf(line.spelling, line.kana));
  // A word usually written in kana is judged by its kana spelling too, and gets a bonus; otherwise
  // its rare kanji would make it look rare.
  const cost = oftenKana
    ? Math.min(...spellings, ...group.map((line) => costOf(line.kana, line.kana))) - KANA_BONUS
    : Math.min(...spellings);
  const pos = unique(senses.flatMap((sense) => sense.pos));
  const noted = senses.map(withNote);
  const tags = senses.map((sense) => [...sense.pos, ...sense.tags].join(' '));
  const entry: RawEntry = [
    unique(ranked.map((line) => line.spelling)).filter((form) => !isKana(form)),
    unique(ranked.map((line) => line.kana)),
    pos,
    noted.map(({ glosses }) => [...glosses]),
    group.some((line) => line.common) ? 1 : 0,
  ];
  const hasNotes = noted.some(({ note }) => note);
  // Tags and notes are told apart by their place, so notes can't stand without tags before them.
  // Tags are left out where each sense has just the parts of speech of the whole entry: then they
  // would say nothing new.
  if (hasNotes || tags.some((text) => text !== pos.join(' '))) entry.push(tags);
  if (hasNotes) entry.push(noted.map(({ note }) => note));
  return { entry, cost, senses };
}

export function buildJmdict(lines: readonly EdictLine[]): RawEntry[] {
  const costOf = spellingCosts();
  const spellings = new Set(lines.map((line) => line.spelling));
  // 「カット・シート」 stands beside 「カットシート」; the analyser never gives the dotted form.
  const plain = lines.filter(
    ({ spelling }) => !spelling.includes('・') || !spellings.has(spelling.replaceAll('・', '')),
  );
  // Every letter that occurs in the spelling of a common word.
  const everyday = new Set(lines.flatMap((line) => (line.common ? [...line.spelling] : [])));
  // An entry without any gloss is dropped, even a common one. For the rest one reason is enough:
  // common, likely, with a Chinese gloss, or worth keeping.
  const found = groupLines(plain)
    .map((group) => toEntry(group, costOf))
    .filter(
      ({ entry, cost, senses }) =>
        senses.length &&
        (entry[4] ||
          cost < RARE - KANA_BONUS ||
          isGlossed(entry) ||
          isWorthKeeping(entry, senses, everyday)),
    );
  const entries = likeliestFirst(found, costOf);
  // The potential verbs are made from entries that were kept, and `correct` comes last so that it
  // sees them as well.
  return correct([...entries, ...potentialVerbs(entries)]);
}

/** How unlikely the analyser may find a word that it cuts apart: rarer ones are for specialists. */
const MOST_COST = 10_000;

/**
 * The shipped file has what the analyser names itself, and of the words that it cuts apart those
 * that are common, spoken, or made of everyday pieces: 給料日, 道に迷う.
 */
async function everydayTest(tokens: ReadonlySet<string>): Promise<(entry: RawEntry) => boolean> {
  const analyser = await nodeAnalyser();
  const isLikely = (text: string) => {
    // The last piece of the cheapest path carries the cost summed up along it. If there are no
    // pieces, the text counts as unlikely.
    const pieces = analyser.viterbi_searcher.search(analyser.getLattice(text));
    return (pieces.at(-1)?.shortest_cost ?? MOST_COST) < MOST_COST;
  };
  return ([kanji, kana, , , common, tags]) => {
    // Entries without tags have nothing but parts of speech in their senses, so no spoken word is
    // missed here.
    const isSpoken = tags?.some((uses) => uses.split(' ').some((tag) => SPOKEN.test(tag)));
    return (
      common === 1 ||
      !kanji.length ||
      isSpoken ||
      [...kanji, ...kana].some((form) => tokens.has(form)) ||
      kanji.some(isLikely)
    );
  };
}

// Only a direct run writes the file; who imports `buildJmdict` gets the function and no output.
if (process.argv[1] === import.meta.filename) {
  // All that the analyser can give as a surface or a lemma, with the joined words, other spellings
  // and words by hand added to it.
  const tokens = new Set([
    ...readAnalyserWords().flatMap(({ surface, lemma }) => [surface, lemma]),
    ...Object.values(joinedWords).flatMap((rows) =>
      rows.split('\n').map((row) => row.slice(0, row.indexOf('\t'))),
    ),
    ...Object.values(otherSpellings).flatMap((spellings) => spellings.split(' ')),
    ...Object.values(WORDS_BY_HAND).flatMap((words) => words.trim().split(/\s+/)),
  ]);
  const all = buildJmdict(readEdict());
  const everyday = new Set(all.filter(await everydayTest(tokens)));
  const spellings = new Set([...everyday].flatMap(([kanji]) => kanji));
  // An entry that only has a Chinese gloss comes back unless one of its kanji spellings already
  // belongs to an everyday entry. Filtering `all` again keeps the order from `buildJmdict`.
  const entries = all.filter(
    (entry) =>
      everyday.has(entry) || (isGlossed(entry) && !entry[0].some((form) => spellings.has(form))),
  );
  const bytes = writeGzippedJson('jmdict-lite.json.gz', entries);
  console.log(`${entries.length} entries, ${(bytes / 1e6).toFixed(1)} MB`);
}
