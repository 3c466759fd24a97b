import { type RefObject, useEffect, useMemo } from 'react';
import { useObservable, useWhenOnline } from '../kit';
import { createShowBrowse, type ShowBrowseState } from './showBrowse';
import { useShowTools } from './showTools';

/** A next page is asked for once so few pixels are left below the visible part. */
const NEAR_END = 600;

/** Looks into a show. The list in `scroller` grows as its end comes near. */
export function useShowBrowse(
  feedUrl: string,
  scroller: RefObject<HTMLElement | null>,
): ShowBrowseState & { readonly retry: () => void } {
  const { reader } = useShowTools();
  const browse = useMemo(() => createShowBrowse(reader, feedUrl), [reader, feedUrl]);
  const state = useObservable(browse);
  const { items, more } = state;

  useEffect(() => {
    void browse.open();
    return browse.close;
  }, [browse]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: after each page there may be room for another
  useEffect(() => {
    const list = scroller.current;
    if (!list || !more) return undefined;
    function nearEnd() {
      if (!list || list.scrollHeight - list.scrollTop - list.clientHeight >= NEAR_END) return;
      void browse.loadMore();
    }
    // Rows of a new page take their place first.
    const frame = requestAnimationFrame(nearEnd);
    list.addEventListener('scroll', nearEnd, { passive: true });
    return () => {
      cancelAnimationFrame(frame);
      list.removeEventListener('scroll', nearEnd);
    };
  }, [browse, scroller, more, items.length]);

  const retry = () => void browse.open();
  useWhenOnline(state.done && !state.found, retry);
  return { ...state, retry };
}
