import { type ReactNode, useLayoutEffect, useRef } from 'react';
import styles from './SplitPage.module.css';

interface SplitPageProps {
  readonly label: string;
  /** Beside the list, with everything about what was picked there. */
  readonly panel?: ReactNode;
  /** What the panel shows now. */
  readonly panelKey: string | undefined;
  readonly children: ReactNode;
}

/** A list and a panel. What was picked stays in sight when the panel leaves the list less room. */
export function SplitPage({ label, panel, panelKey, children }: SplitPageProps) {
  const list = useRef<HTMLDivElement>(null);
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
