import type { Cue } from '../../core/cue';
import { isRecord } from '../../outsideData/checks';
import { isShortForm } from '../../text/abbreviations';

/** Seconds, also written as a clock time. */
function secondsOf(value: unknown): number | undefined {
  if (typeof value === 'number') return value;
  if (typeof value !== 'string' || !/^[\d:.]+$/.test(value)) return undefined;
  return value.split(':').reduce((total, part) => total * 60 + Number(part), 0);
}

/**
 * Lines of a transcript in the podcast JSON form, or in the one that a common publishing program
 * writes. Throws when the text is no JSON.
 */
export function parseJsonSegments(text: string): Cue[] {
  const document: unknown = JSON.parse(text);
  const listed = isRecord(document) ? document.segments : document;
  const segments: readonly unknown[] = Array.isArray(listed) ? listed : [];
  const cues = segments.flatMap((segment, index): Cue | [] => {
    if (!isRecord(segment)) return [];
    const text = segment.body ?? segment.text;
    const start = secondsOf(segment.startTime ?? segment.start);
    if (typeof text !== 'string' || text === '' || start === undefined) return [];
    const end = secondsOf(segment.endTime ?? segment.end) ?? start;
    return { index, begin: start * 1000, end: end * 1000, text, ruby: [] };
  });
  // Without a length no line would ever be shown.
  const hasEnds = cues.some(({ begin, end }) => end > begin);
  const lasting = hasEnds ? cues : cues.map((cue, at) => untilNext(cue, cues[at + 1]));
  return isWordByWord(lasting) ? joinWords(lasting) : lasting;
}

const untilNext = (cue: Cue, next = cue): Cue => ({
  ...cue,
  end: Math.max(next.begin, cue.begin),
});

const WORD_MS = 1000;
const WORD_SHARE = 0.8;
const FEW = 20;

/** Some hosts give each word a segment of its own. */
function isWordByWord(cues: readonly Cue[]): boolean {
  const words = cues.filter(
    ({ begin, end, text }) => end - begin < WORD_MS && !/\S\s+\S/.test(text),
  );
  return cues.length >= FEW && words.length >= cues.length * WORD_SHARE;
}

const LINE_MS = 7000;
const SILENCE_MS = 1500;
const SENTENCE_END = /[.!?。！？…]["'”’」』]?\s*$/;

const endsSentence = (text: string, next: string) =>
  SENTENCE_END.test(text) && !isShortForm(text, ` ${next}`);

/** Lines that end with the sentence, with a silence, or before they get too long. */
function joinWords(words: readonly Cue[]): Cue[] {
  const lines: Cue[] = [];
  for (const word of words) {
    const line = lines.at(-1);
    const goesOn =
      line &&
      !endsSentence(line.text, word.text) &&
      word.begin - line.end < SILENCE_MS &&
      word.end - line.begin <= LINE_MS;
    if (goesOn)
      lines[lines.length - 1] = { ...line, end: word.end, text: `${line.text} ${word.text}` };
    else lines.push(word);
  }
  return lines;
}
