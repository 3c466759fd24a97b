// A language's round badge, as markup on a grid of 128 units.

import { useMemo } from 'react';
import { isTraditionalChinese } from '../../../../src/outsideData/isTraditionalChinese';
import { languageBadgeColors } from './languageBadgeColors';

const GLYPH_COLOR = '#FAF8F5';

/** The language whose theme a code gets: "pt-BR" gets `pt`, "zh-TW" `zh-Hant`. */
export function normalizeBadgeLang(code: string): string | null {
  const trimmed = code.trim();
  // Keys such as "zh-Hant" carry a capital and a hyphen, so the exact match comes before
  // lowercasing and splitting.
  if (languageBadgeColors.has(trimmed)) return trimmed;
  if (isTraditionalChinese(trimmed)) return 'zh-Hant';
  const [language = ''] = trimmed.toLowerCase().split(/[-_]/);
  // There is no plain "zh" key: Chinese that did not count as traditional above gets the
  // simplified theme.
  if (language === 'zh') return 'zh-Hans';
  return languageBadgeColors.has(language) ? language : null;
}

const channels = (color: string) =>
  [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16));

/** `a` with the share `t` of `b`. */
export function mixHex(a: string, b: string, t: number): string {
  const other = channels(b);
  // Padding keeps channels below 16 at two digits. For '#2A2D36' with 0.35 of black, 42, 45 and 54
  // become 27, 29 and 35: "#1b1d23".
  const mixed = channels(a).map((channel, index) =>
    Math.round(channel * (1 - t) + (other[index] ?? 0) * t)
      .toString(16)
      .padStart(2, '0'),
  );
  return `#${mixed.join('')}`;
}

export interface BadgeOptions {
  /** The ground that the badge lies on. */
  readonly on: 'light' | 'dark';
  /** For badges in running text: bolder, with a plainer rim. */
  readonly micro?: boolean;
}

const triangle = (points: string, color: string) => `<polygon points="${points}" fill="${color}"/>`;

const rim = (radius: number, color: string, opacity: number, width: number) =>
  `<circle cx="64" cy="64" r="${radius}" fill="none" stroke="${color}" stroke-opacity="${opacity}" stroke-width="${width}"/>`;

function rimOf({ on, micro }: BadgeOptions): string {
  const isLight = on === 'light';
  // Half of a stroke lies outside its radius: 58.75 plus half of 2.5 is 60, just the edge of the
  // micro view box, which runs from 4 to 124 around the centre 64.
  if (micro) return isLight ? rim(58.75, '#000', 0.34, 2.4) : rim(58.75, '#fff', 0.24, 2.5);
  return (
    rim(59.25, '#fff', isLight ? 0.05 : 0.18, 1.5) +
    rim(59.75, '#000', isLight ? 0.38 : 0.12, isLight ? 1.6 : 0.75)
  );
}

/**
 * Counts up for the whole module, because `url(#…)` looks ids up in the whole document: two badges
 * of one language must not share a gradient or clip path.
 */
let badges = 0;

/** Null for a language without a theme. `size` in pixels. */
export function languageBadge(code: string, size: number, options: BadgeOptions): string | null {
  const lang = normalizeBadgeLang(code);
  const theme = lang && languageBadgeColors.get(lang);
  if (!theme) return null;
  const { primary, acc1, acc2, glyph } = theme;
  const { on, micro } = options;
  const side = Math.max(8, Math.round(size));
  badges += 1;
  // Only letters and digits of the code reach the markup: "zh-TW" as the first badge gives
  // "li1-zhTW".
  const id = `li${badges}-${code.replace(/[^a-z0-9]/gi, '')}`;

  const accent = (color: string) => (on === 'light' ? mixHex(color, primary, 0.18) : color);
  // Where the corner's slanted edge meets the right and bottom sides; a smaller number makes a
  // larger corner. With a second accent it starts 4 units earlier, since the inner corner, painted
  // later, covers all but a band of the first.
  const outer = acc2 ? (micro ? 46 : 42) : micro ? 50 : 46;
  const inner = micro ? 72 : 70;
  const corner = triangle(`128,${outer} ${outer},128 128,128`, accent(acc1));
  const innerCorner = acc2 ? triangle(`128,${inner} ${inner},128 128,128`, accent(acc2)) : '';
  const divider = `<path d="M128 ${outer}L${outer} 128" stroke="${mixHex(primary, '#000000', 0.35)}" stroke-width="${micro ? 2.4 : 2}"/>`;
  // The glyph sits up and left of the centre 64, away from the corner. It is drawn around the
  // origin, so it scales about its own middle before it moves there.
  const [middle, scale] = micro ? [58.5, 1.03] : [59.5, 0.95];

  return (
    `<svg width="${side}" height="${side}" viewBox="${micro ? '4 4 120 120' : '0 0 128 128'}" aria-hidden="true" focusable="false">` +
    `<defs><linearGradient id="${id}-g" x1="0" y1="0" x2="0.8" y2="1">` +
    `<stop offset="0" stop-color="${mixHex(primary, '#FFFFFF', 0.06)}"/>` +
    `<stop offset="1" stop-color="${mixHex(primary, '#0A0B0E', 0.09)}"/></linearGradient>` +
    `<clipPath id="${id}-c"><circle cx="64" cy="64" r="${micro ? 60.5 : 60}"/></clipPath></defs>` +
    `<g clip-path="url(#${id}-c)"><rect width="128" height="128" fill="url(#${id}-g)"/>` +
    `${corner}${innerCorner}${divider}</g>${rimOf(options)}` +
    `<path transform="translate(${middle} ${middle}) scale(${scale})" fill="${GLYPH_COLOR}" d="${glyph}"/></svg>`
  );
}

interface LanguageBadgeProps extends BadgeOptions {
  readonly code: string;
  readonly size: number;
}

/** Draws nothing for a language without a theme. */
export function LanguageBadge({ code, size, on, micro }: LanguageBadgeProps) {
  // The dependencies are the single values, as an options object would be new at each render.
  // Every call that draws also takes a new number, so without the memo the markup would change
  // each time.
  const svg = useMemo(() => languageBadge(code, size, { on, micro }), [code, size, on, micro]);
  if (!svg) return null;
  return (
    <span
      style={{ display: 'inline-flex', flex: 'none' }}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: our own drawing; the code only names ids
      dangerouslySetInnerHTML={{ __html: svg }}
    />
  );
}
