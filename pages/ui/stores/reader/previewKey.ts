const PREFIX = 'preview:';

/** The key of what the host doesn't know: it keeps only the episodes of shows. */
export const previewKey = (audioUrl: string): string => `${PREFIX}${audioUrl}`;

export const isPreview = (itemKey: string): boolean => itemKey.startsWith(PREFIX);
