import { isRecord } from '../../outsideData/checks';
import type { Cue } from '../cue';
import { extractParenRuby } from './ruby';

/** A line without a length of its own stays this long at most. */
const FALLBACK_MS = 2000;

const writesNoSpaces = (lang: string) => /^(?:ja|zh)(?:-|$)/.test(lang);
const isLatinOrDigit = (sign: string | undefined) => /^[A-Za-z0-9]$/.test(sign ?? '');

/** Joins the rows of a line, as its language does. */
function unwrap(text: string, lang: string): string {
  return text.replace(/(?<!\s)\s*\n\s*/g, (gap, at: number) => {
    if (!writesNoSpaces(lang)) return ' ';
    return isLatinOrDigit(text[at - 1]) && isLatinOrDigit(text[at + gap.length]) ? ' ' : '';
  });
}

interface Line {
  readonly begin: number;
  readonly durationMs: number;
  readonly text: string;
}

function readLine(event: unknown, lang: string): Line | null {
  if (!isRecord(event) || typeof event.tStartMs !== 'number' || !Array.isArray(event.segs)) {
    return null;
  }
  const pieces = event.segs.map((segment) =>
    isRecord(segment) && typeof segment.utf8 === 'string' ? segment.utf8 : '',
  );
  // Styled captions are padded with spaces that nobody sees.
  const text = unwrap(pieces.join('').replaceAll('\u200b', '').trim(), lang);
  const durationMs = typeof event.dDurationMs === 'number' ? event.dDurationMs : 0;
  return text ? { begin: event.tStartMs, durationMs, text } : null;
}

/** Only one line is studied at a time, so those that come and go together become one. */
function joinShown(lines: readonly Line[]): readonly Line[] {
  const shown = Map.groupBy(lines, ({ begin, durationMs }, index) =>
    durationMs > 0 ? `${begin} ${durationMs}` : index,
  );
  return Array.from(shown.values(), (all) => ({
    ...(all[0] as Line),
    text: [...new Set(all.map(({ text }) => text))].join('\n'),
  }));
}

function endOf(lines: readonly Line[], at: number): number {
  const { begin, durationMs } = lines[at] as Line;
  const next = lines[at + 1]?.begin;
  const end = durationMs > 0 ? begin + durationMs : (next ?? begin + FALLBACK_MS);
  const cut = next !== undefined && next > begin ? Math.min(end, next) : end;
  if (cut > begin) return cut;
  // Lines that begin together stay until the next one after them.
  let later = at + 1;
  while (lines[later]?.begin === begin) later++;
  return Math.min(begin + FALLBACK_MS, lines[later]?.begin ?? Number.POSITIVE_INFINITY);
}

function readEvents(text: string): readonly unknown[] {
  const failure = (cause: unknown) => new Error('YouTube 字幕解析失败', { cause });
  let file: unknown;
  try {
    file = JSON.parse(text);
  } catch (error) {
    throw failure(error);
  }
  // no-i18n: for the log
  if (!isRecord(file) || !Array.isArray(file.events)) throw failure('缺少 events 数组');
  return file.events;
}

/** The video site's own caption format. Fails only when the text is no such file. */
export function parseJson3(text: string, lang: string): Cue[] {
  const read = readEvents(text)
    .map((event) => readLine(event, lang))
    .filter((line) => line !== null)
    .sort((a, b) => a.begin - b.begin);
  const lines = joinShown(read);
  return lines.map((line, index) => ({
    index,
    begin: line.begin,
    end: endOf(lines, index),
    ...extractParenRuby(line.text),
  }));
}
