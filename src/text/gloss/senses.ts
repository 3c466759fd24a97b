// no-i18n: study material: Japanese words and their Chinese glosses
// Words that mean something else among certain others.

/** What stands before the word and behind it, and its Chinese then. */
type Row = readonly [lemmas: string, before: RegExp, after: RegExp, chinese: string];

const ANY = /^/;
/** The sentence goes on: this is no greeting. */
const MORE = /^[^、。！？!?…」\s]/;

const ROWS: readonly Row[] = [
  ['ただいま', ANY, MORE, '现在'],
  ['いただく 頂く', /[をて]$/, ANY, '得到,请'],
  ['どうも', ANY, MORE, '总觉得,非常'],
];

export const glossBetween = (lemma: string, before: string, after: string): string | undefined =>
  ROWS.find(
    ([lemmas, isBefore, isAfter]) =>
      lemmas.split(' ').includes(lemma) && isBefore.test(before) && isAfter.test(after),
  )?.[3];
