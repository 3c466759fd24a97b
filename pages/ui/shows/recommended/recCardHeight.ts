/*
 * Estimates a card's height from its column's width.
 */
import { CARD_FRAME, CARD_PADDING } from '../../cards';
import { recommendedImageOf } from '../../items';
import type { Recommendation } from './recommendations';

/** Pixels, until the card was drawn. */
export function recCardHeight(rec: Recommendation, columnWidth: number): number {
  if (recommendedImageOf(rec) === null) return CARD_FRAME + 150;
  // With 320 pixels left after the padding, a video adds 180 and anything else 320.
  return CARD_FRAME + (columnWidth - CARD_PADDING) * (rec.kind === 'youtube' ? 0.5625 : 1);
}
