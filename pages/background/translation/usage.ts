/*
 * Adds one step of a translation to the running counts of an episode.
 */
import {
  isKeyedProvider,
  type TranslateConfig,
  type TranslateUsage,
  translateCostUsd,
} from '../../../src/translation';

/** What one step of a translation adds to the counts. */
export interface UsageStep {
  readonly calls?: number;
  readonly cached?: number;
  readonly inTokens?: number;
  readonly outTokens?: number;
}

const NOTHING = { calls: 0, cached: 0, inTokens: 0, outTokens: 0 };

/** The counts after a step; another episode begins anew. */
export function addUsage(
  usage: TranslateUsage | undefined,
  episode: string,
  { provider, model }: TranslateConfig,
  { calls = 0, cached = 0, inTokens = 0, outTokens = 0 }: UsageStep,
): TranslateUsage {
  // Without counts, or with those of another episode, the sum starts from zero.
  const before = usage?.episode === episode ? usage : NOTHING;
  // The cost is worked out from the new totals, not added up: 100 tokens before and 20 now are
  // priced as 120, at the present model.
  const tokens = [before.inTokens + inTokens, before.outTokens + outTokens] as const;
  return {
    episode,
    calls: before.calls + calls,
    cached: before.cached + cached,
    inTokens: tokens[0],
    outTokens: tokens[1],
    costUsd: isKeyedProvider(provider) ? translateCostUsd(model, ...tokens) : 0,
  };
}
