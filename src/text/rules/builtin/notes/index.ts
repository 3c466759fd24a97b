// What explains each built-in rule. The pages fetch notes from the explanation service, so nothing
// of this is part of their code; a deployment's service can start from it.

import { applyRuleNotes, type RuleNote } from '../../applyNotes';
import type { RulesChecks } from '../../checks';
import { builtinChecks, type RuleId } from '..';
import { casual } from './casual';
import { casualWords } from './casualWords';
import { dialectsAndRoles } from './dialectsAndRoles';
import { kansai } from './kansai';
import { kansaiWords } from './kansaiWords';
import type { Explained } from './note';
import { onbin } from './onbin';
import { quoting } from './quoting';
import { rough } from './rough';
import { shukuyaku } from './shukuyaku';
import { slang } from './slang';
import { subtext } from './subtext';
import { zokugo } from './zokugo';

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

/** The rules with what explains them: the whole document, of which the pages need one half. */
export const BUILTIN_RULES: RulesChecks = applyRuleNotes(builtinChecks, ruleNotes);
