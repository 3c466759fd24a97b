import { type ReactNode, type RefObject, useLayoutEffect, useRef } from 'react';
import styles from './SplitPage.module.css';

interface SplitPageProps {
  readonly label: string;
  /** Beside the list, with everything about what was picked there. */
  readonly panel: ReactNode;
  /** What the panel shows now. */
  readonly panelKey: string | undefined;
  /** For whoever keeps how far the list is scrolled. */
  readonly listRef?: RefObject<HTMLDivElement | null>;
  readonly children: ReactNode;
}

/** A list and a panel. What was picked stays in sight when the panel leaves the list less room. */
export function SplitPage({ label, panel, panelKey, listRef, children }: SplitPageProps) {
  const ownRef = useRef<HTMLDivElement>(null);
  const list = listRef ?? ownRef;
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever the panel comes or changes
  useLayoutEffect(() => {
    const pressed = document.activeElement;
    if (list.current?.contains(pressed)) pressed?.scrollIntoView({ block: 'nearest' });
  }, [panelKey]);
  return (
    <main aria-label={label} className={styles.page}>
      <div className={styles.columns} data-split={panelKey === undefined ? undefined : ''}>
        <div ref={list} className={styles.list}>
          {children}
        </div>
        {panel}
      </div>
    </main>
  );
}
