import type { BodyCharacter } from './recognisedText';

/** Cuts a text into words, in order and without leaving anything out. */
export type SegmentWords = (text: string) => Iterable<string>;

export function segmenterOf(language: string): SegmentWords {
  if (!('Segmenter' in Intl)) return (text) => text;
  const segmenter = new Intl.Segmenter(language, { granularity: 'word' });
  return function* (text) {
    for (const { segment } of segmenter.segment(text)) yield segment;
  };
}

/** Particles and endings that never start a line. */
const CLINGS: ReadonlySet<string> = new Set(
  (
    'は が を に で と も の ね よ な か や へ わ さ から まで より けど って たり です ます ました ません ' +
    'た て だ ない ん'
  ).split(' '),
);
const WORD_TAILS = 'ーっゃゅょぁぃぅぇぉッャュョ';
const NO_WORD_HEAD = 'ぁぃぅぇぉっゃゅょゎんるァィゥェォッャュョヮンー';
const KATAKANA = /^[\p{scx=Katakana}ー]$/u;
const WHITE_SPACE = /\s/u;

/** The segmenter cuts some words that it doesn't know, such as ポッド|キャスト and 分かって|る. */
function isSurelyInWord(before: BodyCharacter, after: BodyCharacter): boolean {
  if (before.marks !== '') return false;
  return (
    (KATAKANA.test(before.text) && KATAKANA.test(after.text)) || NO_WORD_HEAD.includes(after.text)
  );
}

/** The places between two words. */
export function wordBoundaries(
  characters: readonly BodyCharacter[],
  segment: SegmentWords,
): ReadonlySet<number> {
  const boundaries = new Set<number>();
  characters.slice(0, -1).forEach(({ marks }, place) => {
    if (WHITE_SPACE.test(marks)) boundaries.add(place);
  });

  let at = 0;
  for (const word of segment(characters.map(({ text }) => text).join(''))) {
    const [before, after] = [characters[at - 1], characters[at]];
    const clings = CLINGS.has(word) || WORD_TAILS.includes([...word][0] ?? '');
    if (before && after && !clings && !isSurelyInWord(before, after)) boundaries.add(at - 1);
    at += [...word].length;
  }
  return boundaries;
}
