// no-i18n: Japanese grammar
// How a line is spoken: polite, rough, like an old man, in dialect.
import type { Token } from '../token';
import { guardOk, unitOk } from './boundaries';
import type { CompiledRules, CompiledStyleRule } from './compile';
import type { FindOptions, RuleHit } from './findHits';
import {
  createCoverage,
  hasPos,
  isBlank,
  type Line,
  layoutLine,
  type Span,
  spansOf,
  tokenSpan,
} from './line';
import { blockedSpans } from './namesInKana';

/**
 * Gathers, for one line, the spans of text that speak for each style tag, and turns them into
 * labelled tags with quoted evidence. Spans come first from the compiled style rules, then from
 * the hits passed in, and both go through one filter that drops undeclared tags and spans on
 * names. The plain tag is settled last, since it depends on which other tags found evidence.
 * `continuesSentence` works apart from this and judges only how a line ends.
 */
export interface StyleTag {
  readonly tag: string;
  readonly label: string;
  readonly group: string;
  readonly groupLabel: string;
  readonly desc: string;
  readonly evidence: readonly string[];
  /** Set when the tag was taken over from the end of the sentence in a later cue. */
  readonly via?: 'next';
}

/** A line with one of these is not plain, whatever its verbs look like. */
const NOT_PLAIN = ['teinei', 'sekkyaku', 'shosai'];
const PLAIN = 'futsu';
const SHOWN_EVIDENCE = 3;

export function styleTags(
  tokens: readonly Token[],
  compiled: CompiledRules,
  cueText: string,
  hits: readonly RuleHit[],
  { names = [] }: FindOptions = {},
): StyleTag[] {
  // Relabelling comes first, so that the name search, the rules and the predicate test below all
  // work on the same tokens. The text and the offsets stay as they were.
  const line = markInterjections(layoutLine(tokens, cueText), compiled.interjections);
  const blocked = createCoverage(blockedSpans(line, names));
  const evidence = new Map<string, Span[]>();
  const add = (tag: string, span: Span) => {
    // One shared code unit with a blocked name is enough to drop the whole span.
    if (!Object.hasOwn(compiled.styleTags, tag) || blocked.overlaps(span)) return;
    const spans = evidence.get(tag);
    if (spans) spans.push(span);
    else evidence.set(tag, [span]);
  };

  for (const rule of compiled.styleRules) {
    for (const span of evidenceOf(rule, line)) add(rule.tag, span);
  }
  for (const hit of hits) {
    // When the category and the rule id lead to the same tag, the hit is added twice;
    // `pickEvidence` removes the repeat.
    for (const key of [hit.cat, hit.ruleId]) {
      const tag = compiled.styleFromHits[key];
      if (tag) add(tag, hit);
    }
  }
  const last = line.tokens.findLast((token) => !isBlank(token) && !hasPos(token, '記号'));
  const hasPredicate =
    // やっぱ無理 and 素敵ね leave だ out.
    /形容動詞語幹|終助詞/.test(last?.posDetail ?? '') ||
    line.tokens.some((token) => hasPos(token, '動詞', '形容詞', '助動詞', '形状詞'));
  if (
    hasPredicate &&
    Object.hasOwn(compiled.styleTags, PLAIN) &&
    !NOT_PLAIN.some((tag) => evidence.has(tag))
  ) {
    // An empty list still counts as present for the filter below, so the tag can appear with
    // nothing quoted.
    evidence.set(PLAIN, evidence.get(PLAIN) ?? []);
  }

  const groups = Object.keys(compiled.styleGroups);
  // The sort is stable: inside a group, tags keep the key order of `styleTags`. A group missing
  // from `styleGroups` has index -1 and comes first, with an empty label.
  return Object.entries(compiled.styleTags)
    .filter(([tag]) => evidence.has(tag))
    .map(([tag, { label, group, desc }]) => ({
      tag,
      label,
      group,
      groupLabel: compiled.styleGroups[group] ?? '',
      desc,
      evidence: pickEvidence(line.text, evidence.get(tag) ?? []),
    }))
    .sort((a, b) => groups.indexOf(a.group) - groups.indexOf(b.group));
}

function markInterjections(line: Line, interjections: RegExp | undefined): Line {
  const spans = interjections ? spansOf(interjections, line.text) : [];
  if (spans.length === 0) return line;
  const greeted = createCoverage(spans);
  const tokens = line.tokens.map((token, index) => {
    if (isBlank(token) || !greeted.overlaps(tokenSpan(line, index))) return token;
    const { surface, reading, lemma } = token;
    // Leaves `conj` out, so `conjugatedTokens` passes over these tokens.
    return { surface, reading, lemma, pos: '感動詞', posDetail: '感動詞' };
  });
  return { ...line, tokens };
}

function evidenceOf(rule: CompiledStyleRule, line: Line): Span[] {
  const found = rule.tokenConj ? conjugatedTokens(rule, rule.tokenConj, line) : matches(rule, line);
  if (found.length === 0 || !rule.exclude) return found;
  const excluded = createCoverage(spansOf(rule.exclude, line.text));
  return found.filter((span) => !excluded.overlaps(span));
}

const matches = (rule: CompiledStyleRule, line: Line) =>
  rule.re
    ? spansOf(rule.re, line.text).filter(
        (span) => guardOk(rule.guard, line, span) && unitOk(rule.unit, line, span),
      )
    : [];

function conjugatedTokens(rule: CompiledStyleRule, conj: string, line: Line): Span[] {
  const found: Span[] = [];
  line.tokens.forEach((token, index) => {
    if (!token.conj?.startsWith(conj) || rule.tokenTextNot?.test(token.surface)) return;
    const span = tokenSpan(line, index);
    if (!rule.tokenAfter || rule.tokenAfter.test(line.text.slice(span.end))) found.push(span);
  });
  return found;
}

/** The longest pieces that do not overlap, in the order they were found. */
function pickEvidence(text: string, spans: readonly Span[]): string[] {
  const covered = createCoverage();
  const kept = new Set<Span>();
  // With spans 0–2, 1–5 and 5–6, the longest, 1–5, goes first and shuts out 0–2; 5–6 only touches
  // it and stays.
  for (const span of [...spans].sort((a, b) => b.end - b.start - (a.end - a.start))) {
    if (covered.overlaps(span)) continue;
    covered.add(span);
    kept.add(span);
  }
  const texts = spans
    .filter((span) => kept.has(span))
    .map(({ start, end }) => text.slice(start, end))
    .filter(Boolean);
  // Repeats go before the cut, so the same words cannot use up two of the three places.
  return [...new Set(texts)].slice(0, SHOWN_EVIDENCE);
}

/** Whether the line's sentence goes on in the next cue. */
export function continuesSentence(tokens: readonly Token[], text: string): boolean {
  // Closing brackets and blanks hide the real end: 「行く。」 is judged by its 。.
  const end = text.replace(/[」』）)”〉》】\s]+$/, '');
  if (/[。！？!?…‥]$/.test(end)) return false;
  if (/[、,，]$/.test(end)) return true;
  const last = tokens.findLast((token) => !isBlank(token) && !hasPos(token, '記号'));
  if (!last) return false;
  if (hasPos(last, '助詞')) return !last.posDetail.includes('終助詞');
  // 食べ in a 連用 form waits for more, while a form such as 終止 closes the sentence.
  if (hasPos(last, '動詞', '形容詞', '助動詞')) return /^(?:連用|仮定|未然)/.test(last.conj ?? '');
  return hasPos(last, '連体詞', '接頭詞');
}
