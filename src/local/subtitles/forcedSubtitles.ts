import type { SubtitleFile } from './subtitleFile';
import { wordsOf } from './subtitleOrder';

type Named = Pick<SubtitleFile, 'name' | 'lang'>;

const isForced = ({ name }: Named) => wordsOf(name).includes('forced');

/** Forced files only hold what the film says in another language: they serve if nothing else does. */
export const firstWhole = <Offer extends { readonly sub: Named }, Found>(
  offers: readonly Offer[],
  find: (offers: readonly Offer[]) => Found | undefined,
): Found | undefined => find(offers.filter(({ sub }) => !isForced(sub))) ?? find(offers);
