/** The cloths that books, shows and films without a picture are bound in, in the light and in the dark. */
const CLOTHS = ['#7d3a3a', '#2f4a66', '#56694a', '#8c6426', '#66567a', '#3a6967'] as const;
/** Spreads the shows that are recommended evenly. */
const SPREAD = 115;

/** The same title always has the same one. */
export const missingCoverColor = (title: string): string => {
  const sum = [...title].reduce((so, sign) => (so * SPREAD + (sign.codePointAt(0) ?? 0)) % 9973, 7);
  return CLOTHS[sum % CLOTHS.length] ?? CLOTHS[0];
};
