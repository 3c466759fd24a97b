export interface TextRun {
  readonly text: string;
  readonly isMarked: boolean;
}

/** Cuts a text at the first place of each part. A part that lies over an earlier one is left out. */
export function markParts(text: string, parts: readonly string[]): readonly TextRun[] {
  const marked: { readonly start: number; readonly end: number }[] = [];
  for (const part of parts) {
    const wanted = part.trim();
    const start = wanted ? text.indexOf(wanted) : -1;
    const end = start + wanted.length;
    if (start >= 0 && marked.every((other) => end <= other.start || start >= other.end)) {
      marked.push({ start, end });
    }
  }
  const runs: TextRun[] = [];
  let at = 0;
  for (const { start, end } of marked.sort((a, b) => a.start - b.start)) {
    runs.push({ text: text.slice(at, start), isMarked: false });
    runs.push({ text: text.slice(start, end), isMarked: true });
    at = end;
  }
  runs.push({ text: text.slice(at), isMarked: false });
  return runs.filter((run) => run.text !== '');
}
