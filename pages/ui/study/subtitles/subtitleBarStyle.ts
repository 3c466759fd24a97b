import type { CSSProperties } from 'react';
import { DEFAULT_SETTINGS } from '../../../../src/settings/allDefaults';
import type { StudyDisplay } from '../../stores/study';

const percent = (share: number) => `${Math.round(Math.min(1, Math.max(0, share)) * 100)}%`;

/** `--cb-least` is the tone that people who asked for more contrast get at least. */
const toned = (color: string, tone: number) =>
  `color-mix(in srgb, ${color} max(${percent(tone)}, var(--cb-least, 0%)), transparent)`;

/** The style variables of a line's texts, in the learner's sizes and tones. */
export function subtitleBarStyle(
  { settings, sentence }: Pick<StudyDisplay, 'settings' | 'sentence'>,
  /** The size of the line in pixels; the place's own when absent. */
  size?: number,
  /** The text stands on a dark picture. */
  isOnPicture = false,
): CSSProperties {
  const { toneTop, toneBottom, toneSecondary, insideBg } = settings ?? DEFAULT_SETTINGS;
  const text = isOnPicture ? 'var(--on-picture)' : 'var(--t1)';
  return {
    ...(size !== undefined && { '--cb-size': `${size}px` }),
    '--cb-kana': sentence.kanaScale,
    '--cb-bottom': sentence.bottomScale,
    '--cb-tone-top': toned(text, toneTop),
    '--cb-tone-bottom': toned(text, toneBottom),
    '--cb-tone-second': toned(text, toneSecondary),
    '--cb-rule': toned(text, 0.7),
    '--cb-tone-on': text,
    '--cb-hover': `color-mix(in srgb, ${text} 10%, transparent)`,
    '--cb-line-bg': 'var(--side)',
    '--cb-cap-bg': `color-mix(in srgb, black ${percent(insideBg)}, transparent)`,
  } as CSSProperties;
}
