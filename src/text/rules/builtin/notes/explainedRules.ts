/*
 * Joins the note tables of all topics into one record keyed by rule id, each entry holding its
 * Chinese and perhaps English note, then derives a second record with the Chinese notes alone.
 */
import type { RuleNote } from '../../applyNotes';
import type { RuleId } from '..';
import { casual } from './casualNotes';
import { casualWords } from './casualWords';
import { shukuyaku } from './contractionsNotes';
import { dialectsAndRoles } from './dialectsAndRoles';
import { kansai } from './kansaiNotes';
import { kansaiWords } from './kansaiWords';
import type { Explained } from './note';
import { quoting } from './quoting';
import { rough } from './roughNotes';
import { zokugo } from './slangNotes';
import { slang } from './slangWords';
import { onbin } from './soundChangesNotes';
import { subtext } from './subtextNotes';

/**
 * The annotated type turns a rule id that no table explains into a compile error. Ids repeated
 * across tables raise none: the later spread wins, so order matters there.
 */
export const explainedRules: Readonly<Record<RuleId, Explained>> = {
  ...rough,
  ...kansai,
  ...kansaiWords,
  ...zokugo,
  ...slang,
  ...casual,
  ...casualWords,
  ...quoting,
  ...dialectsAndRoles,
  ...shukuyaku,
  ...onbin,
  ...subtext,
};

/** Those for readers of Chinese. */
export const ruleNotes = Object.fromEntries(
  Object.entries(explainedRules).map(([id, { hans }]) => [id, hans]),
) as Readonly<Record<RuleId, RuleNote>>;
