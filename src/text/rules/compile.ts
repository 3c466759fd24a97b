/*
 * Turns rules written as strings into regular expressions ready for searching. `compileRules`
 * takes a full document or a bare list of rules, splices the macros into the patterns, fills in
 * missing units, and parts the subtext rules from the others, keeping their order. Expressions
 * that search a line carry the `g` flag and so remember a position; they are shared by all users
 * of one compiled set, who must reset `lastIndex` before a search. Expressions that only answer
 * yes or no carry no flag.
 */
import {
  type Rule,
  type RuleCategory,
  type RuleGuard,
  type RulesChecks,
  type RuleUnit,
  type StyleRule,
  type StyleTagInfo,
  SUBTEXT,
} from './rulesDocument';

/**
 * The four patterns become expressions; the other conditions of the guard are taken over as they
 * are.
 */
export interface CompiledGuard
  extends Omit<RuleGuard, 'lemmaRe' | 'prevLemmaNot' | 'nextLemmaNot' | 'textNot'> {
  readonly lemmaRe?: RegExp;
  readonly prevLemmaNot?: RegExp;
  readonly nextLemmaNot?: RegExp;
  readonly textNot?: RegExp;
}

export interface CompiledRule extends Omit<Rule, 're' | 'exclude' | 'guard' | 'unit'> {
  readonly re: RegExp;
  readonly exclude?: RegExp;
  readonly guard?: CompiledGuard;
  /**
   * Required here though optional in the source, so that the search needs no defaults of its own.
   */
  readonly unit: RuleUnit;
}

export interface CompiledStyleRule {
  readonly id: string;
  readonly tag: string;
  readonly re?: RegExp;
  readonly exclude?: RegExp;
  readonly guard?: CompiledGuard;
  readonly unit: RuleUnit;
  readonly tokenConj?: string;
  readonly tokenTextNot?: RegExp;
  readonly tokenAfter?: RegExp;
}

export interface CompiledRules {
  readonly categories: Readonly<Record<string, RuleCategory>>;
  readonly styleGroups: Readonly<Record<string, string>>;
  readonly styleTags: Readonly<Record<string, StyleTagInfo>>;
  readonly styleFromHits: Readonly<Record<string, string>>;
  readonly styleRules: readonly CompiledStyleRule[];
  readonly interjections?: RegExp;
  readonly rules: readonly CompiledRule[];
  /**
   * Kept apart from `rules` so that the two are searched separately and a note may lie over a
   * casual expression.
   */
  readonly subtextRules: readonly CompiledRule[];
}

/** A note on how something is written. */
export const isKanjiNote = (ruleId: string): boolean => ruleId.startsWith('subtext.kanji.');

/**
 * Some notes warn of words that are written as in Chinese and mean something else, such as 大丈夫.
 * Who reads no Chinese would only be puzzled.
 */
export const rulesForReader = (rules: CompiledRules, readsChinese: boolean): CompiledRules =>
  readsChinese
    ? rules
    : {
        ...rules,
        subtextRules: rules.subtextRules.filter(({ id }) => !isKanjiNote(id)),
      };

type Macros = Readonly<Record<string, string>>;

/**
 * The limit also ends macros that refer to themselves.
 */
const MACRO_LEVELS = 5;

/** Splices the macros in, also those inside macros, five levels deep. Unknown names stay. */
export function expandMacros(pattern: string, macros: Macros): string {
  let text = pattern;
  for (let level = 0; level < MACRO_LEVELS; level++) {
    // Only capitals and underscores make a name, so quantifiers such as {0,6} are left alone. The
    // replacement is a function because a `$` in a macro would have a special meaning in a
    // replacement string.
    const next = text.replace(/\{([A-Z_]+)\}/g, (whole, name: string) => macros[name] ?? whole);
    if (next === text) break;
    text = next;
  }
  return text;
}

/** Fails with the expression compiler's error when a pattern is malformed. */
export function compileRules(doc: RulesChecks | readonly Rule[]): CompiledRules {
  // A bare list has no macros or categories, so its rules fall back to the unit `word` unless they
  // name one.
  const checks: Partial<RulesChecks> = isRuleList(doc) ? { rules: doc } : doc;
  const macros = checks.macros ?? {};
  const categories = checks.categories ?? {};
  const finder = (pattern: string) => new RegExp(expandMacros(pattern, macros), 'g');
  const finderOf = (pattern: string | undefined) => (pattern ? finder(pattern) : undefined);
  // Without `g`, since `test` on a global expression would start at the place where the last call
  // stopped.
  const test = (pattern: string | undefined) =>
    pattern ? new RegExp(expandMacros(pattern, macros)) : undefined;

  // `lemmaRe` is compiled as written, without macros; the other three patterns may use them.
  const compileGuard = (guard: RuleGuard | undefined): CompiledGuard | undefined =>
    guard && {
      ...guard,
      lemmaRe: guard.lemmaRe ? new RegExp(guard.lemmaRe) : undefined,
      prevLemmaNot: test(guard.prevLemmaNot),
      nextLemmaNot: test(guard.nextLemmaNot),
      textNot: test(guard.textNot),
    };

  const compileRule = (rule: Rule): CompiledRule => ({
    ...rule,
    re: finder(rule.re),
    exclude: finderOf(rule.exclude),
    guard: compileGuard(rule.guard),
    unit: rule.unit ?? categories[rule.cat]?.unit ?? 'word',
  });

  // `tokenAfter` is wrapped in a group before it is anchored: with a|b, a bare ^a|b would bind
  // only the first choice to the beginning. `tokenTextNot` takes no macros.
  const compileStyleRule = (rule: StyleRule): CompiledStyleRule => ({
    ...rule,
    re: finderOf(rule.re),
    exclude: finderOf(rule.exclude),
    guard: compileGuard(rule.guard),
    unit: rule.unit ?? 'word',
    tokenTextNot: rule.tokenTextNot ? new RegExp(rule.tokenTextNot) : undefined,
    tokenAfter: test(rule.tokenAfter && `^(?:${rule.tokenAfter})`),
  });

  // Retired rules go before compiling, so a malformed pattern in one of them does no harm.
  const rules = (checks.rules ?? []).filter((rule) => rule.retired !== true).map(compileRule);
  return {
    categories,
    styleGroups: checks.styleGroups ?? {},
    styleTags: checks.styleTags ?? {},
    styleFromHits: checks.styleFromHits ?? {},
    styleRules: (checks.styleRules ?? []).map(compileStyleRule),
    interjections: finderOf(checks.interjections),
    rules: rules.filter((rule) => rule.cat !== SUBTEXT),
    subtextRules: rules.filter((rule) => rule.cat === SUBTEXT),
  };
}

const isRuleList = (doc: RulesChecks | readonly Rule[]): doc is readonly Rule[] =>
  Array.isArray(doc);

/** The colours in which hits are painted, by category. */
export function categoryColors(compiled: CompiledRules): Record<string, string> {
  const colors: Record<string, string> = {};
  for (const [cat, { color }] of Object.entries(compiled.categories)) {
    // A category without a colour gets no key, so a lookup may give undefined.
    if (color) colors[cat] = color;
  }
  return colors;
}
