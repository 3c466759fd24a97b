import type { RuleHit } from '../../../../src/text/rules';
import type { CasualSpeechState, ExplainEpisode } from '../../stores/study';
import { commonestFirst } from './orderInListAndQuickReview';

export type ExpressionLine = ExplainEpisode['lines'][number];

/** One expression with all its places in an episode. */
export interface EpisodeExpression {
  /** The group key of its hits. */
  readonly key: string;
  /** A hit as it is said most often. */
  readonly sample: RuleHit;
  /** How often each spelling of the sample's written form was said. */
  readonly texts: ReadonlyMap<string, number>;
  readonly items: readonly { readonly line: ExpressionLine; readonly hit: RuleHit }[];
}

export interface CategoryCount {
  readonly label: string;
  readonly short: string;
  readonly desc: string;
  readonly n: number;
}

export interface EpisodeExpressions {
  /** The commonest first. */
  readonly sorted: readonly EpisodeExpression[];
  /** By category id, in the order in which they are met; the category filter does not touch them. */
  readonly counts: ReadonlyMap<string, CategoryCount>;
}

function countTexts(items: EpisodeExpression['items']) {
  const texts = new Map<string, number>();
  for (const { hit } of items) texts.set(hit.text, (texts.get(hit.text) ?? 0) + 1);
  return texts;
}

function groupOf(
  key: string,
  items: EpisodeExpression['items'],
  first: RuleHit,
): EpisodeExpression {
  const said = countTexts(items);
  const most = Math.max(...said.values());
  const [usual] = [...said].find(([, times]) => times === most) ?? [];
  const sample = items.find(({ hit }) => hit.text === usual)?.hit ?? first;
  const texts = countTexts(items.filter(({ hit }) => hit.to === sample.to));
  return { key, sample, texts, items };
}

export function expressionsOfEpisode(
  lines: readonly ExpressionLine[],
  { seen, scope, cat }: Pick<CasualSpeechState, 'seen' | 'scope' | 'cat'>,
): EpisodeExpressions {
  const taken = lines
    .filter(({ begin }) => scope === 'all' || begin <= seen)
    .flatMap((line) => line.hits.map((hit) => ({ line, hit })));

  const counts = new Map<string, CategoryCount>();
  for (const { hit } of taken) {
    const n = (counts.get(hit.cat)?.n ?? 0) + 1;
    const { catLabel: label, catShort: short, catDesc: desc } = hit;
    counts.set(hit.cat, { label, short, desc, ...counts.get(hit.cat), n });
  }

  const fitting = taken.filter(({ hit }) => cat === 'all' || hit.cat === cat);
  const groups = Map.groupBy(fitting, ({ hit }) => hit.groupKey);
  const sorted = [...groups]
    .flatMap(([key, items]) => (items[0] ? [groupOf(key, items, items[0].hit)] : []))
    .sort(commonestFirst);
  return { sorted, counts };
}
