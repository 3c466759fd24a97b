// Picks a site's icon from the head of its page.
import { attributeOf, baseOf, resolveWeb, tagsIn } from '../htmlTags';

/**
 * Icons from this size up cost more the larger they are.
 */
const ENOUGH_PX = 48;
const SHARP_PX = 32;
/** The size of an icon that names none. */
const APPLE_PX = 180;
const ICON_PX = 16;

export interface IconCandidate {
  readonly url: string;
  readonly px: number;
  readonly apple: boolean;
  readonly svg: boolean;
}

/**
 * Bounds how much of a `sizes` attribute is searched.
 */
const LONGEST_SIZES = 1000;

/**
 * The shorter side counts, and of several sizes the largest: "16x16 64x32" gives 32. Text without
 * a size, such as "any", gives undefined, so that the caller's default applies.
 */
function pixelsOf(sizes = ''): number | undefined {
  const sides = [...sizes.slice(0, LONGEST_SIZES).matchAll(/(\d{1,5})[x×](\d{1,5})/gi)].map(
    ([, width, height]) => Math.min(Number(width), Number(height)),
  );
  return sides.length > 0 ? Math.max(...sides) : undefined;
}

function candidateOf(tag: string, base: string): IconCandidate | null {
  // `rel` may hold several words, as in "shortcut icon".
  const kinds = (attributeOf(tag, 'rel') ?? '').toLowerCase().split(/\s+/);
  const apple = kinds.some((kind) => /^apple-touch-icon(?:-precomposed)?$/.test(kind));
  const url = resolveWeb(attributeOf(tag, 'href'), base);
  if ((!apple && !kinds.includes('icon')) || !url) return null;
  const svg = /svg/i.test(attributeOf(tag, 'type') ?? '') || /\.svg$/i.test(new URL(url).pathname);
  const px = pixelsOf(attributeOf(tag, 'sizes')) ?? (apple ? APPLE_PX : ICON_PX);
  return { url, px, apple, svg };
}

/** The smallest that is large enough is best, then sharp ones, then drawings, then blurred ones. */
function costOf({ px, apple, svg }: IconCandidate): number {
  if (svg) return 20_000;
  if (px < SHARP_PX) return 30_000 - px;
  // An icon of 48 px costs 1, an Apple one of 180 px 264, one of 32 px 19,937 and so just less
  // than a drawing. Doubling keeps the 1 for other icons from outweighing a pixel: it only settles
  // ties.
  return (px >= ENOUGH_PX ? px - ENOUGH_PX : 10_000 - px) * 2 + (apple ? 0 : 1);
}

export const usualIconOf = (pageUrl: string): string => new URL('/favicon.ico', pageUrl).href;

export function iconInPage(html: string, pageUrl: string): string {
  // Without a closing tag the whole text is searched.
  const head = html.split(/<\/head>/i, 1)[0] ?? '';
  const base = baseOf(head, pageUrl);
  const candidates = tagsIn(head, 'link')
    .flatMap((tag) => candidateOf(tag, base) ?? [])
    .sort((a, b) => costOf(a) - costOf(b));
  // Icons of equal cost stay in the page's order, as the sort is stable.
  return candidates[0]?.url ?? usualIconOf(pageUrl);
}
