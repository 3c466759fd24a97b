import { type ReactNode, type RefObject, useEffect, useRef } from 'react';
import styles from './ListAndSheet.module.css';

interface ListAndSheetProps {
  readonly scroller: RefObject<HTMLDivElement | null>;
  /** Stays above the list while that scrolls. */
  readonly head?: ReactNode;
  readonly list: ReactNode;
  /** What was chosen from the list. */
  readonly children: ReactNode;
}

/** A key pressed on a row leads into its sheet, past all other rows; Escape leads back to it. */
function useWayToSheet(columns: RefObject<HTMLElement | null>) {
  useEffect(() => {
    const own = columns.current;
    let row: HTMLElement | null = null;
    const enter = ({ detail, target }: MouseEvent) => {
      const pressed = (target as Element).closest<HTMLElement>('[data-index] [aria-pressed]');
      // Presses of the mouse are counted.
      if (detail > 0 || !pressed) return;
      row = pressed;
      own?.querySelector<HTMLElement>(':scope > section')?.focus({ preventScroll: true });
    };
    const leave = ({ key, target }: KeyboardEvent) => {
      if (key === 'Escape' && !own?.firstElementChild?.contains(target as Element)) row?.focus();
    };
    own?.addEventListener('click', enter);
    own?.addEventListener('keydown', leave);
    return () => {
      own?.removeEventListener('click', enter);
      own?.removeEventListener('keydown', leave);
    };
  }, [columns]);
}

export function ListAndSheet({ scroller, head, list, children }: ListAndSheetProps) {
  const columns = useRef<HTMLDivElement>(null);
  useWayToSheet(columns);
  return (
    <div ref={columns} className={styles.columns}>
      <div className={styles.side}>
        {head}
        <div ref={scroller} className={styles.list}>
          {list}
        </div>
      </div>
      {children}
    </div>
  );
}
