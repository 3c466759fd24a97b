import { useEffect, useEffectEvent, useState } from 'react';
import { useUiLang, watchSizes } from '../../kit';

const GAP = 12;

/**
 * Whether three groups of tools fit beside each other with their texts, the second one in the
 * middle. Texts are longer in some languages; without them only the icons are left.
 */
export function useRoomForTexts(row: HTMLElement | null, hasTools: boolean): boolean {
  const uiLang = useUiLang();
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY);
  /** What the texts of a language take. It can only be measured while they are there. */
  const [needed, setNeeded] = useState({ uiLang, width: 0 });
  const hasRoom = needed.uiLang !== uiLang || width >= needed.width;

  const measure = useEffectEvent(() => {
    if (!row) return;
    setWidth(row.clientWidth);
    const [left = 0, middle = 0, right = 0] = [...row.children].map(
      (group) => (group as HTMLElement).offsetWidth,
    );
    const taken = 2 * Math.max(left, right) + middle + 2 * GAP;
    if (hasRoom && taken !== needed.width) setNeeded({ uiLang, width: taken });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the tools come and go with the lines
  useEffect(() => watchSizes([row, ...(row?.children ?? [])], () => measure()), [row, hasTools]);
  return hasRoom;
}
