import type { RuleNote } from '../../applyNotes';
import type { RuleId } from '..';
import { casual } from './casual';
import { casualWords } from './casualWords';
import { shukuyaku } from './contractions';
import { dialectsAndRoles } from './dialectsAndRoles';
import { kansai } from './kansai';
import { kansaiWords } from './kansaiWords';
import type { Explained } from './note';
import { quoting } from './quoting';
import { rough } from './rough';
import { zokugo } from './slang';
import { slang } from './slangWords';
import { onbin } from './soundChanges';
import { subtext } from './subtext';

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
