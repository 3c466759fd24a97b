/** The colours in which casual, rude and dialect expressions are marked. */
export const EXPRESSION_COLORS = {
  /** Contractions. */
  shukuyaku: '#ee8a56',
  /** Sounds that change. */
  onbin: '#e9b43c',
  casual: '#5aa6c8',
  /** Slang. */
  zokugo: '#e87aae',
  kansai: '#6fc196',
  rough: '#f0626e',
} as const;
