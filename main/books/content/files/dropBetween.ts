/** Leaves out each stretch from a start to the next end; a start without an end stays. */
export function dropBetween(text: string, start: RegExp, end: string): string {
  const kept: string[] = [];
  let from = 0;
  for (const { index, 0: found } of text.matchAll(start)) {
    if (index < from) continue;
    const close = text.indexOf(end, index + found.length);
    if (close < 0) break;
    kept.push(text.slice(from, index));
    from = close + end.length;
  }
  return kept.join('') + text.slice(from);
}
