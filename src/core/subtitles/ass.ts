import type { Cue } from '../cue';
import { type AssLine, withoutSigns } from './assSigns';
import { inOrder } from './blocks';
import { mergeParenRuby } from './ruby';

/** Where a dialogue line has its fields; -1 for a field it lacks. */
export interface AssColumns {
  readonly start: number;
  readonly end: number;
  readonly style: number;
  readonly effect: number;
  readonly text: number;
}

const STANDARD: AssColumns = { start: 1, end: 2, style: 3, effect: 8, text: 9 };

const TIME = /^(\d+):(\d{2}):(\d{2})\.(\d{1,2})/;
const OVERRIDE = /\{[^{}]*\}/g;
const DRAWING = /\\p[1-9]/;
const PLACE = /\\(?:pos|move)\s*\(/i;
/** Styles of lines that only write readings over others. */
const READING_STYLE = /rub[iy]|furigana|ルビ|ふりがな|振り?仮名|注音/i;
/** No line to read is so short: signs that move have one for each picture of the film. */
const ONE_PICTURE_MS = 50;

/** The columns that a Format line names, or null when they cannot be used. */
export function parseAssFormat(value: string): AssColumns | null {
  const names = value.split(',').map((name) => name.trim().toLowerCase());
  const text = names.indexOf('text');
  // The text may hold commas, so only what stands before it has a place.
  const placeOf = (name: string) => {
    const place = names.indexOf(name);
    return place < text ? place : -1;
  };
  const columns = {
    start: placeOf('start'),
    end: placeOf('end'),
    style: placeOf('style'),
    effect: placeOf('effect'),
    text,
  };
  return columns.start >= 0 && columns.end >= 0 ? columns : null;
}

function parseTime(field = ''): number | null {
  const match = TIME.exec(field.trim());
  if (!match) return null;
  const [, hours, minutes, seconds, hundredths] = match;
  const whole = (Number(hours) * 60 + Number(minutes)) * 60 + Number(seconds);
  return whole * 1000 + Number(hundredths) * 10;
}

const isOverridden = (text: string, by: RegExp) =>
  text.match(OVERRIDE)?.some((override) => by.test(override)) === true;

function shownText(text: string): string {
  if (isOverridden(text, DRAWING)) return '';
  return text
    .replace(OVERRIDE, '')
    .replace(/\\n/gi, '\n')
    .replaceAll('\\h', ' ')
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean)
    .join('\n');
}

function readDialogue(value: string, columns: AssColumns): AssLine | null {
  const fields = value.split(',');
  if (fields.length <= columns.text) return null;
  const begin = parseTime(fields[columns.start]);
  const end = parseTime(fields[columns.end]);
  if (begin === null || end === null) return null;
  if (end > begin && end - begin <= ONE_PICTURE_MS) return null;
  if (fields[columns.effect]?.trim().toLowerCase() === 'fx') return null;
  if (READING_STYLE.test(fields[columns.style] ?? '')) return null;
  const written = fields.slice(columns.text).join(',');
  const text = shownText(written);
  if (text === '') return null;
  return { begin, end, ...mergeParenRuby(text, []), isPlaced: isOverridden(written, PLACE) };
}

/** Reads the spoken lines of an ASS or SSA script, without its effects, drawings, readings and signs. */
export function parseAss(input: string): Cue[] {
  const lines: AssLine[] = [];
  let columns = STANDARD;
  let isInEvents = false;
  for (const untrimmed of input.split(/\r+\n?|\n/)) {
    const line = untrimmed.trim();
    const section = line.startsWith('[') ? /^\[([^\]]*)\]/.exec(line)?.[1] : undefined;
    if (section !== undefined) isInEvents = section.trim().toLowerCase() === 'events';
    const colon = line.indexOf(':');
    if (!isInEvents || section !== undefined || colon < 0) continue;
    const value = line.slice(colon + 1);
    switch (line.slice(0, colon).toLowerCase()) {
      case 'format':
        columns = parseAssFormat(value) ?? columns;
        break;
      case 'dialogue': {
        const spoken = readDialogue(value, columns);
        if (spoken) lines.push(spoken);
      }
    }
  }
  return inOrder(withoutSigns(lines).map(({ isPlaced: _, ...cue }, index) => ({ index, ...cue })));
}
