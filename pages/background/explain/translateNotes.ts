import { isRecord } from '../../../src/outsideData/checks';
import type { RuleNote } from '../../../src/text/rules';
import { answerInTime } from '../answerInTime';
import type { ExplainReply } from './explainNotes';

/** Asking for the notes takes up to 14 of the host's 30 seconds. */
const LIMIT_MS = 12_000;
/** About as many notes as one request to a translator holds. */
const AT_ONCE = 5;

type Translate = (texts: readonly string[]) => Promise<readonly (string | null)[]>;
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

/** What has no translation stays as it is. */
async function translateNotes(notes: NotesById, translate: Translate): Promise<NotesById> {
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

/**
 * The notes for those who read no Chinese, in which they are written. What isn't translated in time is
 * left out: the page asks for it again, and by then the cache has it.
 */
export function translateReply(reply: ExplainReply, translate: Translate): Promise<ExplainReply> {
  const entries = Object.entries(reply.notes);
  const notes: Record<string, RuleNote> = {};
  async function translateAll() {
    for (let at = 0; at < entries.length; at += AT_ONCE) {
      const some = Object.fromEntries(entries.slice(at, at + AT_ONCE));
      Object.assign(notes, await translateNotes(some, translate));
    }
    return { ...reply, notes };
  }
  return answerInTime(translateAll(), () => ({ state: 'rate', notes: { ...notes } }), LIMIT_MS);
}
