// 離せる, 直せる: the analyser gives these as words of their own, the dictionary leaves them out.
import { toHiragana } from './edict';
import { readAnalyserWords } from './ipadic';
import type { RawEntry } from './jmdict';

/**
 * The two strings pair up by position, so a kana added to one needs its partner at the same place
 * in the other.
 */
const POTENTIAL = 'えけげせてねべめれ';
const PLAIN = 'うくぐすつぬぶむる';

/** 離せる → 離す, if that is a verb. */
export function plainVerbOf(potential: string): string | undefined {
  // 離せる splits into 離 and せ; せ is at index 3, where PLAIN has す, which gives 離す. A kana that isn't
  // in POTENTIAL has index -1 and gives undefined.
  const [, stem, vowel] = potential.match(/^(.+)(.)る$/) ?? [];
  const ending = PLAIN[POTENTIAL.indexOf(vowel ?? '')];
  return ending && `${stem}${ending}`;
}

export function potentialVerbs(entries: readonly RawEntry[]): RawEntry[] {
  const verbs = new Map<string, RawEntry>();
  const known = new Set<string>();
  for (const entry of entries) {
    for (const form of [...entry[0], ...entry[1]]) {
      known.add(form);
      // Only godan verbs (codes in v5) count, and the first entry with a form keeps it.
      if (!verbs.has(form) && entry[2].some((code) => code.startsWith('v5'))) {
        verbs.set(form, entry);
      }
    }
  }
  const added: RawEntry[] = [];
  for (const { surface, lemma, pos, reading } of readAnalyserWords()) {
    // Only verbs in their base form that no entry has as spelling or reading.
    if (pos !== '動詞' || lemma !== surface || known.has(surface)) continue;
    const verb = verbs.get(plainVerbOf(surface) ?? '');
    if (!verb) continue;
    // The analyser may list a surface again; this keeps it from being added twice.
    known.add(surface);
    const kana = toHiragana(reading);
    // The new entry conjugates as an ichidan verb (v1), and borrows up to three senses with three
    // glosses each: "to release" becomes "to be able to release". A word in kana has no spellings,
    // only its reading.
    added.push([
      kana === surface ? [] : [surface],
      [kana],
      ['v1'],
      verb[3]
        .slice(0, 3)
        .map((glosses) =>
          glosses.slice(0, 3).map((gloss) => gloss.replace(/^to /, 'to be able to ')),
        ),
      verb[4],
    ]);
  }
  return added;
}
