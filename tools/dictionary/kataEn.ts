// Writes dict/kata-en.json: the English of loanwords, for the line under their katakana.
import { type EdictLine, readEdict, toHiragana } from './edict';
import { KATAKANA_ENGLISH, NAMES_IN_KATAKANA, NATIVE_IN_KATAKANA } from './kataEnByHand';
import { writeEntriesJson } from './output';

/**
 * Counted in characters after the gloss is cleaned: 24 still pass, 25 do not. The table written by
 * hand is not held to it.
 */
const LONGEST = 24;
/** Longer words are compounds that the analyser cuts. */
const LONGEST_RARE_WORD = 12;
const RARE_USE = /^(?:obsc|obs|arch|rare|dial|dated)$/;
const SPECIAL_FIELD = /^(?:hanaf|mahj|sumo|shogi|comp|baseb|math|physics|astron|anat|Buddh)$/;
/**
 * A Latin species name in brackets, a capitalised word and then a small one, as in "(Canis lupus)"
 * or "(Canis lupus, ...".
 */
const SPECIES = /\([A-Z][a-z]+ [a-z]+[,)]/;

/**
 * A single character fails, and so does a word with a middle dot or a Latin letter, so such lines
 * never reach the entries.
 */
const isKatakana = (text: string) => /^[ァ-ヶー]{2,}$/.test(text);

/** The first gloss that is short enough to stand under a word. */
function shortEnglish(line: EdictLine): string | undefined {
  // One rare tag is enough to drop a sense, even if its other tags are harmless.
  const senses = line.senses.filter(({ tags }) => !tags.some((tag) => RARE_USE.test(tag)));
  const everyday = senses.filter(({ tags }) => !tags.some((tag) => SPECIAL_FIELD.test(tag)));
  // Senses of special fields are only a fallback: they come up again in the second list, after the
  // everyday ones. The repeats do no harm, as the search stops at the first gloss that fits. "a
  // piano (instrument)" loses its bracket, then its article, and is tested as "piano"; a gloss
  // with an accented letter fails and the next one gets its turn.
  return [...everyday, ...senses]
    .flatMap((sense) => sense.glosses)
    .map((gloss) =>
      gloss
        .replace(/\s*\([^()]*(?:\([^()]*\)[^()]*)*\)/g, '')
        .replace(/^(?:to (?=\w)|an? (?=\w))/, '')
        .trim(),
    )
    .find((gloss) => gloss.length <= LONGEST && /^[A-Za-z][A-Za-z0-9 .'&-]*$/.test(gloss));
}

/** Words of Japan's own that are merely written in katakana, and sounds. */
function isNative(line: EdictLine, contents: ReadonlySet<string>): boolean {
  // The first test finds a twin: a line with the same sound and the very same senses under a
  // spelling that is not pure katakana. The second needs every sense to be a sound word or nothing
  // but an interjection.
  return (
    contents.has(`${toHiragana(line.kana)}${JSON.stringify(line.senses)}`) ||
    line.senses.every(
      ({ pos, tags }) => tags.includes('on-mim') || pos.every((code) => code === 'int'),
    )
  );
}

function buildKataEn(lines: readonly EdictLine[]) {
  // Keys are built just as in isNative, hiragana reading and then the senses as JSON; change both
  // together or no twin is found.
  const contents = new Set(
    lines
      .filter(({ spelling }) => !/^[ァ-ヶー・Ａ-Ｚａ-ｚ]+$/.test(spelling))
      .map(({ kana, senses }) => `${toHiragana(kana)}${JSON.stringify(senses)}`),
  );
  const entries = new Map<string, { english: string; common: boolean }>();
  const native = new Set<string>(NATIVE_IN_KATAKANA);
  for (const line of lines) {
    const { spelling: word, common } = line;
    if (!isKatakana(word)) continue;
    // One native line bans the word whatever its other lines say, because the bans are applied
    // after the loop.
    if (isNative(line, contents)) {
      native.add(word);
      continue;
    }
    const english = shortEnglish(line);
    const isSpecies = line.senses.every(({ glosses }) => SPECIES.test(glosses.join('/')));
    // A common word may be long or a species. A rare one is dropped if all its senses carry a
    // Latin name or if it has more than 12 characters.
    if (!english || (!common && (isSpecies || word.length > LONGEST_RARE_WORD))) continue;
    // The first line of a word wins, but a common one still replaces a rare one that came earlier.
    if (!entries.has(word) || (common && !entries.get(word)?.common)) {
      entries.set(word, { english, common });
    }
  }
  // The order matters: bans first, then the table by hand, which thus overrules both lists. Banned
  // names are not added to the native words, so they do not show up as ambiguous on that account.
  for (const word of [...native, ...NAMES_IN_KATAKANA]) entries.delete(word);
  for (const [word, english] of Object.entries(KATAKANA_ENGLISH)) {
    entries.set(word, { english, common: true });
    native.delete(word);
  }
  return {
    entries: Object.fromEntries(Array.from(entries, ([word, { english }]) => [word, english])),
    ambiguous: [...native],
  };
}

// Only a direct start writes the file; importing the module does not.
if (process.argv[1] === import.meta.filename) {
  const file = buildKataEn(readEdict());
  writeEntriesJson('kata-en.json', file);
  console.log(`${Object.keys(file.entries).length} words, ${file.ambiguous.length} never asked`);
}
