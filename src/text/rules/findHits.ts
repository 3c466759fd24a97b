/*
 * Finds the expressions in a line that the compiled rules describe and gathers what there is to
 * tell about each. Tokens and cue text are laid out as one line, groups of rules that cannot match
 * are skipped, and the remaining rules search in list order. A match must pass the exclusion, the
 * guard and the unit, have a standard form, and stay clear of names and of earlier hits. Casual
 * expressions and subtext go through the same search in separate calls, so each keeps its own
 * record of taken text.
 */
import type { Token } from '../token';
import { guardOk, unitOk } from './boundaries';
import type { CompiledRule, CompiledRules } from './compile';
import {
  type Coverage,
  createCoverage,
  isBlank,
  type Line,
  layoutLine,
  type Span,
  spansOf,
  tokensIn,
} from './line';
import { blockedSpans } from './namesInKana';
import { type Rewrite, specialRewrite } from './rewrite';
import { type NoteTexts, SUBTEXT, type SubtextNote } from './rulesDocument';

/** One casual expression found in a line. */
export interface RuleHit extends Span {
  readonly text: string;
  /** Indices of its tokens. */
  readonly tokens: readonly number[];
  readonly ruleId: string;
  /** One key per expression, shared by its spellings. */
  readonly groupKey: string;
  readonly cat: string;
  readonly catLabel: string;
  readonly catShort: string;
  readonly catDesc: string;
  /** The standard form. */
  readonly to: string;
  readonly toLabel: string;
  /**
   * Null when neither the rule nor its variant has such a text.
   */
  readonly written: string | null;
  readonly mean: string;
  readonly origin: string;
  readonly feel: string;
  readonly ex: string;
  readonly variant: string;
  /** What the pattern matched; the hit itself may begin earlier. */
  readonly match: string;
  readonly subtext?: Required<SubtextNote> & { readonly priority?: number };
  /** Whether there is anything to explain. */
  readonly noted: boolean;
}

export interface FindOptions {
  /** Names of the episode, from `collectKanaPhrases`. */
  readonly names?: readonly string[];
}

const DEFAULT_TO_LABEL = '相当于';

export function hasNoteContent(
  hit: { readonly written?: string | null; readonly subtext?: SubtextNote } & Omit<
    NoteTexts,
    'written'
  >,
): boolean {
  // The standard form does not count: a hit that has only `to` is still without a note.
  return [hit.written, hit.mean, hit.origin, hit.feel, hit.ex, hit.subtext?.gist].some(Boolean);
}

export const categoryLabelOf = (hit: Pick<RuleHit, 'catShort' | 'catLabel'>) =>
  hit.catShort || hit.catLabel;

export function findRuleHits(
  tokens: readonly Token[],
  compiled: CompiledRules,
  cueText: string,
  options: FindOptions = {},
): { text: string; hits: RuleHit[] } {
  // Positions of hits refer to the text of this layout, which is why it is returned along with
  // them.
  const line = layoutLine(tokens, cueText);
  return { text: line.text, hits: findHits(line, compiled.rules, compiled, options) };
}

/** What polite or vague phrases really say. These may lie over the hits of `findRuleHits`. */
export function findSubtextHits(
  tokens: readonly Token[],
  compiled: CompiledRules,
  cueText: string,
  options: FindOptions = {},
): RuleHit[] {
  return findHits(layoutLine(tokens, cueText), compiled.subtextRules, compiled, options);
}

/**
 * Rules per gate. With 20 rules there are three gates, over 8, 8 and 4 of them.
 */
const GATE_SIZE = 8;

interface GatedRules {
  /** Finds whether any of the rules matches at all. */
  readonly gate: RegExp;
  readonly rules: readonly CompiledRule[];
}

/**
 * Keyed by the array itself, so a list must not be changed after its first search.
 * `rulesForReader` makes a new subtext list at each call for those who read no Chinese; keep its
 * result, or the gates are built again.
 */
const gatedRules = new WeakMap<readonly CompiledRule[], readonly GatedRules[]>();

/** Most rules find nothing in most lines, and asking a few of them at once is four times as quick. */
function rulesThatMayHit(rules: readonly CompiledRule[], text: string): readonly CompiledRule[] {
  let gated = gatedRules.get(rules);
  if (!gated) {
    gated = Array.from({ length: Math.ceil(rules.length / GATE_SIZE) }, (_, at) => {
      const some = rules.slice(at * GATE_SIZE, (at + 1) * GATE_SIZE);
      const sources = some.map(({ re }) => re.source);
      // References count the groups of the whole expression.
      const isSafe = !sources.some((source) => /\\[1-9k]|\(\?<\w/.test(source));
      // Joining would shift numbered references and could repeat a group name, which is an error.
      // Such a group gets an empty expression instead, which matches every line, so its rules are
      // always tried.
      return { gate: new RegExp(isSafe ? `(?:${sources.join(')|(?:')})` : ''), rules: some };
    });
    gatedRules.set(rules, gated);
  }
  // A gate lets its whole group through, in the original order, on which the outcome of overlaps
  // depends. It has no `g` flag and keeps no position between lines.
  return gated.flatMap((some) => (some.gate.test(text) ? some.rules : []));
}

function findHits(
  line: Line,
  rules: readonly CompiledRule[],
  compiled: CompiledRules,
  { names = [] }: FindOptions,
): RuleHit[] {
  const blocked = createCoverage(blockedSpans(line, names));
  // Shared by all rules of this search: the first rule to take a stretch of text keeps it.
  const taken = createCoverage();
  const hits: RuleHit[] = [];

  for (const rule of rulesThatMayHit(rules, line.text)) {
    const { re } = rule;
    let excluded: Coverage | undefined;
    // The expression is shared between calls and may still hold a position from another line.
    re.lastIndex = 0;
    for (let match = re.exec(line.text); match; match = re.exec(line.text)) {
      const found = { start: match.index, end: match.index + match[0].length };
      // A refused match may still hide one that begins a letter later.
      re.lastIndex = found.start + 1;
      // An empty match cannot loop for ever, because `lastIndex` has already moved on by one.
      if (match[0] === '' || taken.overlaps(found)) continue;
      if (rule.exclude) {
        // Worked out at most once per rule and line, and only when a match gets this far. One
        // shared letter is enough to refuse the match.
        excluded ??= createCoverage(spansOf(rule.exclude, line.text));
        if (excluded.overlaps(found)) continue;
      }
      if (!guardOk(rule.guard, line, found) || !unitOk(rule.unit, line, found)) continue;

      const rewrite = standardForm(rule, line, found.start, match[0]);
      // No standard form, no hit: a spelling missing from the map is dropped when the rule has no
      // `to` either.
      if (!rewrite?.to) continue;
      // A wide rule may begin before its match, where the rewrite says. The longer span can run
      // into an earlier hit that the match itself missed, hence the second look at `taken`.
      const span = rule.wide ? { ...found, start: rewrite.start ?? found.start } : found;
      if (blocked.overlaps(span) || (rule.wide && taken.overlaps(span))) continue;

      taken.add(span);
      re.lastIndex = span.end;
      hits.push(buildHit(rule, compiled, line, span, match[0], rewrite));
    }
  }
  // Hits were gathered rule by rule; callers get them in the order of the text.
  return hits.sort((a, b) => a.start - b.start);
}

function standardForm(
  rule: CompiledRule,
  line: Line,
  start: number,
  matched: string,
): Rewrite | undefined {
  if (rule.special) return specialRewrite(rule, line, start, matched);
  // The map goes before the general `to`: in `n-negative`, んかった becomes なかった. Only own keys count,
  // so matched text such as "constructor" cannot pick up an inherited property.
  const mapped = rule.map && Object.hasOwn(rule.map, matched) ? rule.map[matched] : undefined;
  return { to: mapped ?? rule.to ?? '' };
}

function buildHit(
  rule: CompiledRule,
  { categories }: CompiledRules,
  line: Line,
  span: Span,
  match: string,
  { to, variant }: Rewrite,
): RuleHit {
  const category = categories[rule.cat];
  // Texts of the variant replace those of the rule, as with the two values of `toLabel` in
  // `n-in-verb`.
  const texts = { ...rule, ...(variant && rule.variants?.[variant]) };
  // Category names fall back to the id, since a bare list of rules has no categories. With
  // `groupBy` set to `to`, each standard form has its own key; otherwise all spellings under one
  // rule and variant share one. Missing subtext fields become empty strings, but a missing
  // priority stays missing.
  const hit = {
    ...span,
    text: line.text.slice(span.start, span.end),
    tokens: tokensIn(line, span).filter((index) => !isBlank(line.tokens[index])),
    ruleId: rule.id,
    groupKey: `${rule.id}|${rule.groupBy === 'to' ? to : ''}|${variant ?? ''}`,
    cat: rule.cat,
    catLabel: category?.label || rule.cat,
    catShort: category?.short || category?.label || rule.cat,
    catDesc: category?.desc ?? '',
    to,
    toLabel: texts.toLabel || category?.toLabel || DEFAULT_TO_LABEL,
    written: rule.writtenMap?.[match] ?? texts.written ?? null,
    mean: texts.mean ?? '',
    origin: texts.origin ?? '',
    feel: texts.feel ?? '',
    ex: texts.ex ?? '',
    variant: variant ?? '',
    match,
    ...(rule.cat === SUBTEXT && {
      subtext: { gist: '', scene: '', listen: '', reply: '', ...rule.subtext },
    }),
  };
  return { ...hit, noted: hasNoteContent(hit) };
}
