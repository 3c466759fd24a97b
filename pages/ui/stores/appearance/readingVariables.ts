/*
 * Derives the style variables for text size and kanji colour from the appearance settings.
 */
import type { AppearanceSettings } from '../../../../src/settings/allDefaults';
import { READING_SIZES } from '../../../../src/settings/choices/textSizeRanges';

const percent = (part: number) => `${Math.round(part * 100)}%`;

/**
 * Below 70 the colour fades out, above it moves towards `--t1`: 35 gives 35 / 70 and 85 gives 15 /
 * 30, both 50%.
 */
function kanjiColor(brightness: number): string {
  if (brightness === 70) return 'var(--kanji)';
  return brightness < 70
    ? `color-mix(in srgb, var(--kanji) ${percent(brightness / 70)}, transparent)`
    : `color-mix(in srgb, var(--t1) ${percent((brightness - 70) / 30)}, var(--kanji))`;
}

/** The style variables that every reading view uses. */
export const readingVariables = ({
  level,
  kanji,
}: AppearanceSettings): Readonly<Record<string, string>> => ({
  '--read-size': `${READING_SIZES[level]?.px}px`,
  '--read-kanji-color': kanjiColor(kanji),
});
