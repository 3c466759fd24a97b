import type { EpisodeExpression } from './expressionsOfEpisode';

/** How the expressions of an episode stand in the panel's list, and come in quick review. */
export const commonestFirst = (a: EpisodeExpression, b: EpisodeExpression) =>
  b.items.length - a.items.length;
