import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import {
  animateSenseHighlight,
  GROUP_HIGHLIGHT_PAD,
  newHighlightState,
  WORD_HIGHLIGHT_PAD,
  watchSizes,
} from '../../kit';

interface Spoken {
  /** The block that is being said; -1 for none. */
  readonly lit: number;
  /** The group of each block; without them the box stands around single words. */
  readonly groups: readonly number[] | undefined;
  /** The line that the box belongs to. */
  readonly owner: unknown;
}

/** Keeps the soft box of a line around what is being said. */
export function useSpokenBox(line: RefObject<HTMLElement | null>, spoken: Spoken): void {
  const { lit, groups, owner } = spoken;
  const state = useRef(newHighlightState());

  const place = (isAnimated: boolean) => {
    const element = line.current;
    const box = element?.querySelector<HTMLElement>('[data-box]:not([data-ghost])');
    if (!element || !box) return;
    const words = [...element.querySelectorAll<HTMLElement>('[data-block]')];
    const blockOf = (word: HTMLElement) => Number(word.dataset.block);
    const target = words.find((word) => blockOf(word) === lit) ?? null;
    animateSenseHighlight(
      element,
      box,
      target?.textContent?.trim() ? target : null,
      groups ? words.filter((word) => groups[blockOf(word)] === groups[lit]) : [],
      state.current,
      owner,
      isAnimated,
      groups ? GROUP_HIGHLIGHT_PAD : WORD_HIGHLIGHT_PAD,
    );
  };

  const follow = useEffectEvent(place);
  // biome-ignore lint/correctness/useExhaustiveDependencies: these are what moves the box
  useLayoutEffect(() => follow(true), [lit, groups, owner]);

  useEffect(() => watchSizes([line.current], () => follow(false)), [line]);
}
