import type { Token } from '../token';
import type { Condition } from './conditions';
import { readReadings } from './readTable';
import { type Fix, tokenFix } from './replaceTokens';

/** Re-reads one word by the words around it. */
export interface ReadingRule {
  readonly surface: string;
  /** The readings the rule may replace. */
  readonly from: readonly string[];
  readonly to: string;
  readonly when: Condition;
}

/** Reads a table of rules, as `readReadings` tells. */
export const readRules = (...table: Parameters<typeof readReadings>): readonly ReadingRule[] =>
  readReadings(...table).map(({ word, ...row }) => ({ surface: word, ...row }));

/** Of several rules for a word the first that fits wins. */
export function ruleFix(...rules: readonly ReadingRule[]): Fix {
  const bySurface = Map.groupBy(rules, ({ surface }) => surface);
  return tokenFix((tokens, at) => {
    const { surface, reading } = tokens[at] as Token;
    const rule = bySurface
      .get(surface)
      ?.find(({ from, when }) => from.includes(reading) && when(tokens, at));
    return rule && rule.to !== reading ? { ...(tokens[at] as Token), reading: rule.to } : undefined;
  });
}
