const CLOTHS = 6;
/** Spreads the shows that are recommended evenly. */
const SPREAD = 115;

/** The colour that what has no picture is bound in; the same title always has the same one. */
export const missingCoverColor = (title: string): string => {
  const sum = [...title].reduce((so, sign) => (so * SPREAD + (sign.codePointAt(0) ?? 0)) % 9973, 7);
  return `var(--cloth-${sum % CLOTHS})`;
};
