import { Activity, type ReactNode, useLayoutEffect, useRef } from 'react';
import styles from './Pane.module.css';

interface PaneProps {
  readonly label: string;
  readonly isShown: boolean;
  /** Another number begins at the top again. */
  readonly scrollEpoch: number;
  readonly children: ReactNode;
}

/** The page of a tab. While another one is shown it keeps its place and what was opened in it. */
export const Pane = ({ isShown, ...props }: PaneProps) => (
  <Activity mode={isShown ? 'visible' : 'hidden'}>
    <Page {...props} />
  </Activity>
);

function Page({ label, scrollEpoch, children }: Omit<PaneProps, 'isShown'>) {
  const page = useRef<HTMLDivElement>(null);
  const shownEpoch = useRef(scrollEpoch);
  useLayoutEffect(() => {
    if (shownEpoch.current !== scrollEpoch) page.current?.scrollTo(0, 0);
    shownEpoch.current = scrollEpoch;
  }, [scrollEpoch]);
  return (
    <div ref={page} role="tabpanel" aria-label={label} className={styles.page}>
      {children}
    </div>
  );
}
