import { useEffect, useRef } from 'react';
import type { Navigation } from '../frame';
import { continueFrom, useObservable } from '../kit';

/**
 * For the area that the pages share. When a page took the pressed button with it, as the study page
 * does, the keyboard goes on in the next one: else it would begin anew before the sidebar.
 */
export function useFocusInPage(navigation: Navigation) {
  const area = useRef<HTMLDivElement>(null);
  const shown = useObservable(navigation);
  const first = useRef(shown);
  useEffect(() => {
    const hasFocus = document.activeElement !== document.body;
    if (shown !== first.current && !hasFocus && area.current) continueFrom(area.current);
  }, [shown]);
  return area;
}
