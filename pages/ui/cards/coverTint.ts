import type { Hsl } from '../../../src/reader/records';

export type ColorScheme = 'light' | 'dark';

const clamp = (value: number, least: number, most: number) =>
  Math.min(most, Math.max(least, value));

/** "#rrggbb". */
export function hexOf({ h, s, l }: Hsl): string {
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

/** Quiet colours that lie far apart, also as grounds of cards. */
const OF_NAMES: readonly Hsl[] = [8, 38, 92, 165, 210, 262, 330].map((h) => ({
  h,
  s: 0.3,
  l: 0.4,
}));

/** The same name always has the same one. */
export function colorOfName(name: string): Hsl {
  const sum = [...name].reduce(
    (before, letter) => (before * 31 + (letter.codePointAt(0) ?? 0)) % 65_521,
    7,
  );
  return OF_NAMES[sum % OF_NAMES.length] as Hsl;
}

const GREY = 0.08;

/** A cover's colour, so pale or so dark that text can be read on it. */
export function tintOf({ h, s, l }: Hsl, scheme: ColorScheme): string {
  if (scheme === 'light') return hexOf({ h, s: s < GREY ? 0 : Math.min(s, 0.35), l: 0.9 });
  return hexOf({ h, s: s < GREY ? 0 : clamp(s, 0.18, 0.5), l: 0.2 + Math.min(l, 0.6) * 0.08 });
}
