import type { RefObject } from 'react';
import { useEscape, usePressElsewhere } from '../kit';
import { useStudy } from '../session';

/** Where the word stands that the card is about. */
export const OPENED_WORD = '[data-block][aria-expanded="true"]';

/** Escape closes only the card, and so does a press beside it. The word's own press does it itself. */
export function useCardClosing(
  card: RefObject<HTMLElement | null>,
  area: RefObject<HTMLElement | null>,
): void {
  const { emit } = useStudy();
  useEscape(true, emit.cardClose);
  usePressElsewhere(() => [card.current, area.current?.querySelector(OPENED_WORD)], emit.cardClose);
}
