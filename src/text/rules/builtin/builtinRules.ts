/*
 * Gathers the rules of seven categories into one ranked list and hands it, with the macros and the
 * speaking-style tables, to whatever runs the checks. Each rule body gets an id made of its
 * category and its key, and that id decides its place: PRIORITY is turned into a lookup of ranks,
 * and the flattened list is sorted by it. All of this happens once, when the module loads, so
 * ranks has to be filled before builtinChecks calls allRules. RuleId derives the same ids at the
 * level of types.
 */
import type { Rule, RulesChecks } from '../rulesDocument';
import { casual } from './casual';
import { shukuyaku } from './contractions';
import { type CategoryKey, categories } from './expressionCategories';
import type { RuleBody } from './forms';
import { kansai } from './kansai';
import { macros } from './macros';
import { rough } from './rough';
import { zokugo } from './slang';
import { onbin } from './soundChanges';
import { styleFromHits, styleGroups, styleTags } from './speakingStyleNames';
import { styleRules } from './speakingStyles';
import { subtext } from './subtext';
import { PRIORITY } from './whichRuleWins';

/**
 * Key order matters here: rules of equal rank keep the order in which their categories stand. The
 * satisfies clause demands an entry for each CategoryKey without widening the object, so the rule
 * names stay visible to RulesOf.
 */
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
/**
 * The mapped type builds the ids of one category at a time, and indexing it by all categories
 * turns the result into one union, with members such as casual.kedo and shukuyaku.nakya.
 */
export type RuleId = { [C in keyof RulesOf]: `${C}.${keyof RulesOf[C] & string}` }[keyof RulesOf];

/**
 * A rule's rank is its index in PRIORITY, so the smaller number goes first. If an id were listed
 * twice, the later index would count.
 */
const ranks = new Map<string, number>(PRIORITY.map((id, rank) => [id, rank]));

/** A family of words has one place for all of them. */
const rankOf = ({ id }: Rule) =>
  ranks.get(id) ?? ranks.get(id.slice(0, id.lastIndexOf('.'))) ?? ranks.size;

/**
 * Sorting is stable, so rules that share a rank, such as the members of one family or those that
 * PRIORITY does not list, stay in the order of their declaration. An id without a rank of its own
 * is looked up again without its last part: casual.words.dokka falls back to casual.words. If that
 * fails too, it gets ranks.size, one more than the last index, and lands at the end.
 */
const allRules = (): readonly Rule[] =>
  Object.entries(rulesByCategory)
    .flatMap(([cat, bodies]) =>
      Object.entries<RuleBody>(bodies).map(([name, body]) => ({
        id: `${cat}.${name}`,
        cat,
        ...body,
      })),
    )
    .sort((a, b) => rankOf(a) - rankOf(b));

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

export const BUILTIN_RULES_INFO = {
  rev: 1,
  engine: 3,
  publishedAt: '2026-10-30T02:24:09.000Z',
  summary: '1.2.0 首发',
} as const;
