/*
 * Puts the numbered items in order of date and counts how often the number falls from one to the
 * next. If nearly all steps go down, the whole list loses its numbers; otherwise it comes back as
 * it was.
 */
import type { FeedItem } from '../../../src/reader/records';

const LEAST_DATED = 3;
const LEAST_STEPS = 2;
const REVERSED_SHARE = 0.9;

/** Some hosts number episodes backwards, the newest 1: such numbers say nothing. */
export function dropReversedEpisodes(items: readonly FeedItem[]): readonly FeedItem[] {
  const dated = items
    .flatMap(({ episode, publishedAt }) =>
      episode === undefined || publishedAt === undefined ? [] : { episode, publishedAt },
    )
    .sort((a, b) => a.publishedAt - b.publishedAt);
  if (dated.length < LEAST_DATED) return items;
  let steps = 0;
  let down = 0;
  dated.forEach(({ episode, publishedAt }, at) => {
    const before = dated[at - 1];
    // Equal dates tell no order, so they make no step.
    if (!before || before.publishedAt === publishedAt) return;
    steps++;
    if (episode < before.episode) down++;
  });
  // Of two steps both must go down, of ten at least nine.
  if (steps < LEAST_STEPS || down < steps * REVERSED_SHARE) return items;
  return items.map(({ episode: _, ...item }) => item);
}
