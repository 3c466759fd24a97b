import type { RuleHit } from '../rules';

/** Notes on single characters: each is shown on one line of an episode only. */
const SHOWN_ONCE = /^subtext\.kanji\./;

/** Whether a hit comes before another one; without a priority its place in the line decides. */
function comesFirst(hit: RuleHit, other: RuleHit): boolean {
  const [own = Number.NaN, others = Number.NaN] = [hit.subtext?.priority, other.subtext?.priority];
  return own < others || (!(own > others) && hit.start < other.start);
}

/**
 * The one hidden meaning that is shown with a line. `shownAt` keeps, for the running episode, on
 * which line each note that is shown once has been shown.
 */
export function pickSubtext(
  hits: readonly RuleHit[],
  cueIndex: number,
  shownAt: Map<string, number>,
): string | undefined {
  const [first, ...others] = hits.filter(
    ({ ruleId, subtext }) =>
      subtext?.gist && !(SHOWN_ONCE.test(ruleId) && (shownAt.get(ruleId) ?? cueIndex) !== cueIndex),
  );
  if (!first) return undefined;
  const picked = others.reduce((best, hit) => (comesFirst(hit, best) ? hit : best), first);
  if (SHOWN_ONCE.test(picked.ruleId)) shownAt.set(picked.ruleId, cueIndex);
  return picked.subtext?.gist;
}
