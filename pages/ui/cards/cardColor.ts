import type { Hsl } from '../../../src/reader/records';
import { missingCoverColor } from '../kit';

export type ColorScheme = 'light' | 'dark';

const clamp = (value: number, least: number, most: number) =>
  Math.min(most, Math.max(least, value));

/** "#rrggbb". */
function hexOf({ h, s, l }: Hsl): string {
  const chroma = s * Math.min(l, 1 - l);
  const channel = (offset: number) => {
    const place = (offset + h / 30) % 12;
    const value = l - chroma * clamp(Math.min(place - 3, 9 - place), -1, 1);
    return Math.round(value * 255)
      .toString(16)
      .padStart(2, '0');
  };
  return `#${channel(0)}${channel(8)}${channel(4)}`;
}

const GREY = 0.08;

/** A cover's colour, so pale or so dark that text can be read on it. */
export function tintOf({ h, s, l }: Hsl, scheme: ColorScheme): string {
  if (scheme === 'light') return hexOf({ h, s: s < GREY ? 0 : Math.min(s, 0.35), l: 0.9 });
  return hexOf({ h, s: s < GREY ? 0 : clamp(s, 0.18, 0.5), l: 0.2 + Math.min(l, 0.6) * 0.08 });
}

/**
 * The ground of a card in the colour of its cover, for light and dark alike. Where there is no cover,
 * it goes with the one that is bound in cloth instead.
 */
export function cardColor(cover: Hsl | null, name: string): string {
  if (cover) return `light-dark(${tintOf(cover, 'light')}, ${tintOf(cover, 'dark')})`;
  const cloth = missingCoverColor(name);
  return `light-dark(hsl(from ${cloth} h 30 90), hsl(from ${cloth} h 24 23))`;
}
