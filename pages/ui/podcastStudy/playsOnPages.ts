import type { PageName } from '../frame';

/** The way back leads to pages that list episodes. Elsewhere, what was studied falls silent. */
export const PLAYS_ON_PAGES: ReadonlySet<PageName> = new Set<PageName>([
  'reader',
  'saved',
  'search',
  'podcasts',
  'show',
]);
