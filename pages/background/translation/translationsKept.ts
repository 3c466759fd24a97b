/** So long after it was made, a translation is forgotten. */
export const TRANSLATIONS_KEPT_DAYS = 180;
