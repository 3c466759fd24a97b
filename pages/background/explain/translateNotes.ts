import { isRecord } from '../../../src/outsideData/checks';
import type { ExplainReply } from '../../../src/text/requests';
import type { RuleNote } from '../../../src/text/rules';
import { answerInTime } from '../answerInTime';
import { MOST_IN_CHUNK } from '../translation';

/** Asking for the notes takes up to 14 of the host's 30 seconds. */
const LIMIT_MS = 12_000;
/** By then the cache has what the translator was asked last. */
const AGAIN_AFTER_MS = 10_000;

type Translate = (texts: readonly string[]) => Promise<readonly (string | null)[]>;
type NotesById = Readonly<Record<string, RuleNote>>;

const LINES = /[^\n]+/g;
/** What isn't Japanese in the texts of a note. Examples are up to the ＝, answers wholly. */
const EXPLAINING: Readonly<Record<string, RegExp>> = {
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
    const explaining = EXPLAINING[key];
    if (isRecord(value)) return [key, changeTexts(value, change)];
    return [
      key,
      explaining && typeof value === 'string' ? value.replace(explaining, change) : value,
    ];
  });
  return Object.fromEntries(changed) as T;
}

function textsOf(note: object): readonly string[] {
  const texts: string[] = [];
  changeTexts(note, (text) => {
    texts.push(text);
    return text;
  });
  return texts;
}

/**
 * The notes for those who can't read the language that they are written in. What isn't translated in
 * time is left out: the page soon asks for it again.
 */
export function translateNotes(reply: ExplainReply, translate: Translate): Promise<ExplainReply> {
  const entries = Object.entries(reply.notes);
  const translated = new Map<string, string>();
  let isLate = false;

  async function translateTexts(texts: readonly string[]): Promise<void> {
    const translations = await translate(texts);
    texts.forEach((text, at) => {
      const translation = translations[at];
      if (translation) translated.set(text, translation);
    });
    const left = texts.filter((text) => !translated.has(text));
    if (texts.length === 1 || translations.length === 0) {
      // Nobody translates it: it stays as it is.
      for (const text of left) translated.set(text, text);
      return;
    }
    // One lost line break costs the answers to all lines.
    const half = Math.ceil(left.length / 2);
    for (const some of [left.slice(0, half), left.slice(half)]) {
      if (some.length > 0) await translateTexts(some);
    }
  }

  async function translateAll() {
    const texts = [...new Set(entries.flatMap(([, note]) => textsOf(note)))];
    for (let at = 0; at < texts.length && !isLate; at += MOST_IN_CHUNK) {
      await translateTexts(texts.slice(at, at + MOST_IN_CHUNK));
    }
    return { ...reply, notes: translatedNotes() };
  }

  const translatedNotes = (): NotesById =>
    Object.fromEntries(
      entries
        .filter(([, note]) => textsOf(note).every((text) => translated.has(text)))
        .map(([id, note]) => [id, changeTexts(note, (text) => translated.get(text) ?? text)]),
    );
  return answerInTime(
    translateAll(),
    () => {
      isLate = true;
      return { state: 'rate', until: Date.now() + AGAIN_AFTER_MS, notes: translatedNotes() };
    },
    LIMIT_MS,
  );
}
