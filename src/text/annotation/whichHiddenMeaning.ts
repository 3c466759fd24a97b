import { isKanjiNote, type RuleHit } from '../rules';

/** Whether a hit comes before another one; without a priority its place in the line decides. */
function comesFirst(hit: RuleHit, other: RuleHit): boolean {
  const [own = Number.NaN, others = Number.NaN] = [hit.subtext?.priority, other.subtext?.priority];
  return own < others || (!(own > others) && hit.start < other.start);
}

/**
 * The one hidden meaning that is shown with a line. `shownAt` keeps, for the running episode, on
 * which line each note on kanji has been shown: there it stays, and comes on no other.
 */
export function pickSubtext(
  hits: readonly RuleHit[],
  cueIndex: number,
  shownAt: Map<string, number>,
): string | undefined {
  const [first, ...others] = hits.filter(
    ({ ruleId, subtext }) =>
      subtext?.gist && !(isKanjiNote(ruleId) && (shownAt.get(ruleId) ?? cueIndex) !== cueIndex),
  );
  if (!first) return undefined;
  const picked = others.reduce((best, hit) => (comesFirst(hit, best) ? hit : best), first);
  if (isKanjiNote(picked.ruleId)) shownAt.set(picked.ruleId, cueIndex);
  return picked.subtext?.gist;
}
