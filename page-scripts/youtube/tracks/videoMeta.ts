/*
 * Turns untyped keywords, category and publish date into short texts, each on its own, so that an
 * unusable one is left out without costing the others.
 */
import { isTextWithin } from '../../../src/outsideData/checks';

/** What a video says about itself, as far as it can be used. */
export interface VideoMeta {
  /** Keywords. */
  readonly kw?: readonly string[];
  readonly cat?: string;
  /** Publish date: year-month-day. */
  readonly pub?: string;
}

const LONGEST = 40;
const MOST_KEYWORDS = 30;

const cleanText = (value: unknown): string | null => {
  if (typeof value !== 'string') return null;
  const text = value.replace(/[\u0000-\u001f\u007f-\u009f]/g, '').trim();
  return isTextWithin(text, 1, LONGEST) ? text : null;
};

export function cleanMeta(meta: {
  readonly kw?: unknown;
  readonly cat?: unknown;
  readonly pub?: unknown;
}): VideoMeta {
  const words = Array.isArray(meta.kw)
    ? meta.kw.map(cleanText).filter((word) => word !== null)
    : [];
  // Doubles go before the cut, so they don't use up the 30 places.
  const kw = [...new Set(words)].slice(0, MOST_KEYWORDS);
  const cat = cleanText(meta.cat);
  // Keeps the date as written, without converting its time zone.
  const pub = typeof meta.pub === 'string' ? meta.pub.match(/^\d{4}-\d{2}-\d{2}/)?.[0] : undefined;
  return { ...(kw.length > 0 && { kw }), ...(cat && { cat }), ...(pub && { pub }) };
}
