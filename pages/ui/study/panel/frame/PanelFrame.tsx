import { type ReactNode, useEffect, useRef } from 'react';
import { Icon, preventButtonFocus, watchScrolling } from '../../../kit';
import styles from './PanelFrame.module.css';

interface PanelFrameProps {
  readonly tabs: ReactNode;
  readonly tools: ReactNode;
  /** Says why nothing below the bar can be read. */
  readonly cover: { readonly text: string; readonly hint?: string } | undefined;
  readonly children: ReactNode;
}

/** A column beside the film: a bar with tabs and tools over whatever it holds. */
export function PanelFrame({ tabs, tools, cover, children }: PanelFrameProps) {
  const frame = useRef<HTMLDivElement>(null);
  useEffect(() => (frame.current ? watchScrolling(frame.current) : undefined), []);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: a press leaves the focus where it is
    <div ref={frame} className={styles.frame} onMouseDown={preventButtonFocus}>
      <header className={styles.bar}>
        {tabs}
        <span className={styles.tools}>{tools}</span>
      </header>
      <div inert={cover !== undefined} className={styles.body}>
        {children}
      </div>
      {cover && (
        <div role="note" className={styles.mask}>
          <Icon name="headphones" size={32} />
          <p>{cover.text}</p>
          {cover.hint && <p className={styles.hint}>{cover.hint}</p>}
        </div>
      )}
    </div>
  );
}
