import type { ReactNode, RefObject } from 'react';
import styles from './ListAndSheet.module.css';

interface ListAndSheetProps {
  readonly scroller: RefObject<HTMLDivElement | null>;
  /** Stays above the list while that scrolls. */
  readonly head?: ReactNode;
  readonly list: ReactNode;
  /** What was chosen from the list. */
  readonly children: ReactNode;
}

export const ListAndSheet = ({ scroller, head, list, children }: ListAndSheetProps) => (
  <div className={styles.columns}>
    <div className={styles.side}>
      {head}
      <div ref={scroller} className={styles.list}>
        {list}
      </div>
    </div>
    {children}
  </div>
);
