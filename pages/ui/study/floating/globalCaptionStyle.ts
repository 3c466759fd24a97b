import type { CSSProperties } from 'react';
import type { FloatTheme } from '../../../../src/settings/choices/subtitleColors';

/** A theme's ground without the other application behind it. */
export const solidTint = (tint: string): string => `rgb(from ${tint} r g b / 1)`;

/**
 * A theme in place of the page's own colours, for the line, its tools and all that opens there.
 * Light and dark have no say in it.
 */
export const globalCaptionStyle = (theme: FloatTheme): CSSProperties =>
  ({
    '--t1': theme.top,
    '--t2': theme.icon,
    '--t3': theme.second,
    '--t4': theme.bottom,
    '--kanji': theme.bottom,
    '--rule': theme.rule,
    '--rule-pop': theme.rule,
    '--edge': theme.rule,
    '--hover': theme.lit,
    '--lit': theme.lit,
    '--cur': theme.lit,
    '--sel': theme.rule,
    '--pop': solidTint(theme.tint),
    '--primary': theme.onBg,
    '--on-primary': theme.onFg,
    '--focus': theme.top,
    '--halo': theme.scheme === 'light' ? '#ffffff' : '#000000',
    '--cb-tone-top': theme.top,
    '--cb-tone-on': theme.top,
    '--cb-tone-bottom': theme.bottom,
    '--cb-tone-second': theme.second,
    '--cb-rule': theme.rule,
    '--cb-lit': theme.lit,
    '--cb-hover': theme.lit,
  }) as CSSProperties;
