const SHOWN_TEXTS = 3;

/** How an expression of the episode was said most often, by the number of times. */
export const groupSampleText = ({
  texts,
}: {
  readonly texts: ReadonlyMap<string, number>;
}): string =>
  [...texts]
    .sort(([, a], [, b]) => b - a)
    .slice(0, SHOWN_TEXTS)
    .map(([text]) => text)
    .join('・');
