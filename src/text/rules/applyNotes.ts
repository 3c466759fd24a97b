// What explains a rule travels apart from its patterns, by rule id.
import { isRecord, isText } from '../../outsideData/checks';
import { hasNoteContent, type RuleHit } from './findHits';
import type { NoteTexts, Rule, RulesChecks, RuleVariant, SubtextNote } from './rulesDocument';

/**
 * What explains one rule. The inherited texts hold for the whole rule; variants and writtenMap
 * give closer ones for a single match.
 */
export interface RuleNote extends NoteTexts {
  /** The written form per matched text, or per standard form. */
  readonly writtenMap?: Readonly<Record<string, string>>;
  /**
   * By the variant's name. In applyNoteToHit a variant's text wins over the rule's, and a text it
   * lacks falls back to the rule's.
   */
  readonly variants?: Readonly<Record<string, NoteTexts>>;
  /**
   * Only the texts: the priority stays with the rule, since the engine runs on it.
   */
  readonly subtext?: SubtextNote;
}

export type RuleNotes = Readonly<Record<string, RuleNote>>;

type Fields = Readonly<Record<string, unknown>>;

/**
 * Checking, splitting and merging all go by this list. A text that is missing here would stay in
 * the checks and never reach the notes.
 */
const TEXTS = ['written', 'mean', 'origin', 'feel', 'ex'] as const;
const SUBTEXTS = ['gist', 'scene', 'listen', 'reply'] as const;

const isTexts = (value: unknown, keys: readonly string[]) =>
  isRecord(value) && keys.every((key) => isText(value[key] ?? ''));

/** Whether every text of a note that came from outside is one. What is absent may be null there. */
export function isRuleNote(value: unknown): value is RuleNote {
  // Has to come first: it turns away what is no record, so that the members can be read below.
  if (!isTexts(value, TEXTS)) return false;
  const { writtenMap, variants, subtext } = value as Fields;
  return (
    isTexts(writtenMap ?? {}, Object.keys(writtenMap ?? {})) &&
    isRecord(variants ?? {}) &&
    Object.values(variants ?? {}).every((variant) => isTexts(variant, TEXTS)) &&
    isTexts(subtext ?? {}, SUBTEXTS)
  );
}

/** The given members of an object, without the absent ones; none of them gives nothing. */
function pick<T extends object, K extends keyof T>(
  from: T | undefined,
  keys: readonly K[],
): Pick<T, K> | undefined {
  // Null counts as absent, but an empty text is kept. So a null never overwrites a text in a
  // spread.
  const given = keys.filter((key) => (from?.[key] ?? undefined) !== undefined);
  if (!from || given.length === 0) return undefined;
  return Object.fromEntries(given.map((key) => [key, from[key]])) as Pick<T, K>;
}

function without(from: Fields, keys: readonly string[]): Fields {
  return Object.fromEntries(Object.entries(from).filter(([key]) => !keys.includes(key)));
}

const mapValues = <T, R>(from: Readonly<Record<string, T>>, change: (value: T) => R) =>
  Object.fromEntries(Object.entries(from).map(([key, value]) => [key, change(value)]));

/** Takes a document with notes apart: what the engine runs, and the notes by rule id. */
export function splitRuleNotes(document: RulesChecks): {
  readonly checks: RulesChecks;
  readonly notes: RuleNotes;
} {
  const notes: Record<string, RuleNote> = {};
  const rules = document.rules.map((rule): Rule => {
    const note = noteOf(rule);
    if (note) notes[rule.id] = note;
    // The order matters: the copy still holds variants and subtext with their texts, and the
    // spreads behind it put the stripped ones in their place. A variant that had only texts stays
    // as an empty object, so its name is not lost.
    return {
      ...(without({ ...rule }, [...TEXTS, 'writtenMap', '_note']) as unknown as Rule),
      ...(rule.variants && {
        variants: mapValues(rule.variants, (variant) => pick(variant, ['toLabel']) ?? {}),
      }),
      ...(rule.subtext && { subtext: pick(rule.subtext, ['priority']) ?? {} }),
    };
  });
  // Both _about and the _note of rules and style rules are dropped for good: they go into no note,
  // so applyRuleNotes can't bring them back.
  return {
    checks: {
      ...(without({ ...document }, ['_about']) as unknown as RulesChecks),
      version: document.version ?? 3,
      ...(document.styleRules && {
        styleRules: document.styleRules.map(
          (rule) => without({ ...rule }, ['_note']) as unknown as typeof rule,
        ),
      }),
      rules,
    },
    notes,
  };
}

function noteOf(rule: Rule): RuleNote | undefined {
  // Variants without texts are left out, so a rule whose variants have only a toLabel gets no note
  // from them.
  const variants = Object.entries(rule.variants ?? {}).flatMap(([name, variant]) => {
    const texts = pick(variant, TEXTS);
    return texts ? [[name, texts] as const] : [];
  });
  const subtext = pick(rule.subtext, SUBTEXTS);
  const note: RuleNote = {
    ...pick(rule, [...TEXTS, 'writtenMap']),
    ...(variants.length > 0 && { variants: Object.fromEntries(variants) }),
    ...(subtext && { subtext }),
  };
  return Object.keys(note).length > 0 ? note : undefined;
}

/** Puts a rule's notes back into it. */
function mergeRuleNotes(rule: Rule, note: RuleNote | undefined): Rule {
  if (!note) return { ...rule };
  // A copy, as the loop writes into it and the given rule must stay as it was.
  const variants: Record<string, RuleVariant> = { ...rule.variants };
  for (const [name, texts] of Object.entries(note.variants ?? {})) {
    // The note's texts win, while toLabel stays. A variant that only the note knows is added.
    variants[name] = { ...variants[name], ...texts };
  }
  return {
    ...rule,
    ...pick(note, [...TEXTS, 'writtenMap']),
    ...((rule.variants || note.variants) && { variants }),
    ...((rule.subtext || note.subtext) && { subtext: { ...rule.subtext, ...note.subtext } }),
  };
}

/**
 * Changes neither argument. Notes whose id no rule has are passed over.
 */
export const applyRuleNotes = (checks: RulesChecks, notes: RuleNotes): RulesChecks => ({
  ...checks,
  rules: checks.rules.map((rule) => mergeRuleNotes(rule, notes[rule.id])),
});

/** A found expression with the notes of its rule in place of its own. */
export function applyNoteToHit(hit: RuleHit, note: RuleNote | undefined): RuleHit {
  const variant = hit.variant ? note?.variants?.[hit.variant] : undefined;
  const texts: NoteTexts = { ...note, ...pick(variant, TEXTS) };
  // The closest written form wins: by matched text, then by standard form, then the variant's,
  // then the rule's. Texts the note lacks become empty, so none of the hit's old ones survive.
  // Subtext is filled only where the hit has one, and keeps the hit's priority.
  const explained = {
    ...hit,
    written: note?.writtenMap?.[hit.match] ?? note?.writtenMap?.[hit.to] ?? texts.written ?? null,
    mean: texts.mean ?? '',
    origin: texts.origin ?? '',
    feel: texts.feel ?? '',
    ex: texts.ex ?? '',
    ...(hit.subtext && {
      subtext: {
        gist: '',
        scene: '',
        listen: '',
        reply: '',
        ...pick(note?.subtext, SUBTEXTS),
        ...pick(hit.subtext, ['priority']),
      },
    }),
  };
  // Judged by the merged texts, so it has to come after them.
  return { ...explained, noted: hasNoteContent(explained) };
}
