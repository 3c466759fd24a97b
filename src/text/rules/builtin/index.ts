import type { Rule, RulesChecks } from '../checks';
import { applyRuleNotes } from '../notes';
import { casual } from './casual';
import { type CategoryKey, categories } from './categories';
import type { RuleBody } from './forms';
import { kansai } from './kansai';
import { macros } from './macros';
import { ruleNotes } from './notes';
import { onbin } from './onbin';
import { PRIORITY } from './priority';
import { rough } from './rough';
import { shukuyaku } from './shukuyaku';
import { styleRules } from './styleRules';
import { styleFromHits, styleGroups, styleTags } from './styleTags';
import { subtext } from './subtext';
import { zokugo } from './zokugo';

const rulesByCategory = {
  rough,
  kansai,
  zokugo,
  casual,
  shukuyaku,
  onbin,
  subtext,
} satisfies Record<CategoryKey, Record<string, RuleBody>>;

type RulesOf = typeof rulesByCategory;
export type RuleId = { [C in keyof RulesOf]: `${C}.${keyof RulesOf[C] & string}` }[keyof RulesOf];

function allRules(): readonly Rule[] {
  const rules = new Map<string, Rule>();
  for (const [cat, bodies] of Object.entries(rulesByCategory)) {
    for (const [name, body] of Object.entries<RuleBody>(bodies)) {
      const id = `${cat}.${name}`;
      rules.set(id, { id, cat, ...body });
    }
  }
  // A family of words stands where its first one does.
  const first = PRIORITY.flatMap((id) =>
    [...rules.values()].filter((rule) => rule.id === id || rule.id.startsWith(`${id}.`)),
  );
  return [...first, ...[...rules.values()].filter((rule) => !first.includes(rule))];
}

/** The colloquial rules that come with the application, as the engine runs them. */
export const builtinChecks: RulesChecks = {
  version: 3,
  macros,
  categories,
  styleGroups,
  styleTags,
  styleFromHits,
  styleRules,
  interjections: '{GREET_NASAI}',
  rules: allRules(),
};

/** The same with what explains each rule: the whole document, of which the pages need one half. */
export const BUILTIN_RULES: RulesChecks = /* @__PURE__ */ applyRuleNotes(builtinChecks, ruleNotes);

export const BUILTIN_RULES_INFO = {
  rev: 1,
  engine: 3,
  publishedAt: '2026-10-30T02:24:09.000Z',
  summary: '1.2.0 首发',
} as const;
