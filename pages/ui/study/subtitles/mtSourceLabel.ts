/** Who translated a line that the film has no translation of. */
export const mtSourceLabel = (source: string): string => `机翻 · ${source}`;
