/*
 * Shows the search box in a floating frame and settles the search on Escape, a press elsewhere or
 * focus moving out.
 */
import { useRef } from 'react';
import type { SearchField } from '../../frame';
import { MOVES_VIEWS, useEscape, usePressElsewhere } from '../../kit';
import { SearchBox } from './SearchBox';
import styles from './SearchBox.module.css';

/** The search box over a page that has no bar for it. */
export function FloatingSearch({ search }: { readonly search: SearchField }) {
  const frame = useRef<HTMLElement>(null);
  useEscape(true, search.settle);
  usePressElsewhere(() => [frame.current], search.settle);
  return (
    <search
      ref={frame}
      {...MOVES_VIEWS}
      className={styles.floating}
      onBlur={({ currentTarget, relatedTarget }) => {
        // relatedTarget is null when focus goes to no other element, as when the window loses it;
        // the search is not settled then.
        if (relatedTarget && !currentTarget.contains(relatedTarget)) search.settle();
      }}
    >
      <SearchBox search={search} isFloating />
    </search>
  );
}
