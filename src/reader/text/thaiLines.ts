/** About as much as two short sentences. */
const LONGEST = 90;
const SHORTEST = 20;

// Between clauses, or only between words: of a name, or of a list. Digits, and what is written short,
// stay with the word beside them.
const BLANKS = [12, 1].map(
  (length) =>
    new RegExp(
      `(?<=\\p{Script=Thai}{${length}}) +(?=[\\u0e01-\\u0e2e\\u0e40-\\u0e44]\\p{Script=Thai}{${length - 1}})`,
      'gu',
    ),
);

/** Thai has no full stops, but blanks between clauses: there a long text is cut, about in halves. */
export function thaiLines(text: string): string[] {
  if (text.length <= LONGEST) return [text];
  const toMiddle = (at: number) => Math.abs(at - text.length / 2);
  for (const blank of BLANKS) {
    const [at] = [...text.matchAll(blank)]
      .map(({ index }) => index)
      .filter((index) => toMiddle(index) <= text.length / 2 - SHORTEST)
      .sort((a, b) => toMiddle(a) - toMiddle(b));
    if (at === undefined) continue;
    return [text.slice(0, at), text.slice(at).trimStart()].flatMap(thaiLines);
  }
  return [text];
}
