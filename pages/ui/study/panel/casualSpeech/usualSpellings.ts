import { MOST_SPELLINGS } from './howMuchIsShown';

/** How an expression of the episode was said most often, by the number of times. */
export const usualSpellings = ({
  texts,
}: {
  readonly texts: ReadonlyMap<string, number>;
}): string =>
  [...texts]
    .sort(([, a], [, b]) => b - a)
    .slice(0, MOST_SPELLINGS)
    .map(([text]) => text)
    .join('・');
