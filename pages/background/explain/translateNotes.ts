import { isRecord } from '../../../src/outsideData/checks';
import type { RuleNote } from '../../../src/text/rules';

type NotesById = Readonly<Record<string, RuleNote>>;

const LINES = /[^\n]+/g;
/** What is Chinese in the texts of a note. Examples are Japanese up to the ＝, answers wholly. */
const CHINESE: Readonly<Record<string, RegExp>> = {
  mean: LINES,
  origin: LINES,
  feel: LINES,
  gist: LINES,
  scene: LINES,
  listen: LINES,
  ex: /(?<=＝)[^＝；\n]+/g,
};

function changeTexts<T extends object>(note: T, change: (text: string) => string): T {
  const changed = Object.entries(note).map(([key, value]) => {
    const chinese = CHINESE[key];
    if (isRecord(value)) return [key, changeTexts(value, change)];
    return [key, chinese && typeof value === 'string' ? value.replace(chinese, change) : value];
  });
  return Object.fromEntries(changed) as T;
}

/**
 * The notes for those who read no Chinese, in which they are written. What has no translation stays as
 * it is.
 */
export async function translateNotes(
  notes: NotesById,
  translate: (texts: readonly string[]) => Promise<readonly (string | null)[]>,
): Promise<NotesById> {
  const found = new Set<string>();
  changeTexts(notes, (text) => {
    found.add(text);
    return text;
  });
  const texts = [...found];
  if (texts.length === 0) return notes;
  const translations = await translate(texts);
  const known = new Map(texts.map((text, at) => [text, translations[at]]));
  return changeTexts(notes, (text) => known.get(text) || text);
}
