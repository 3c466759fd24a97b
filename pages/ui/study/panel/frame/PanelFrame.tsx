import { type ReactNode, useEffect, useRef } from 'react';
import { Icon, preventButtonFocus, watchScrolling } from '../../../kit';
import styles from './PanelFrame.module.css';

interface PanelFrameProps {
  readonly tabs?: ReactNode;
  readonly tools?: ReactNode;
  /** What is hidden from someone who writes from hearing. */
  readonly hiddenPart?: string | undefined;
  readonly children: ReactNode;
}

/** A column beside the film: a bar with tabs and tools over whatever it holds. */
export function PanelFrame({ tabs, tools, hiddenPart, children }: PanelFrameProps) {
  const frame = useRef<HTMLDivElement>(null);
  useEffect(() => (frame.current ? watchScrolling(frame.current) : undefined), []);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: a press leaves the focus where it is
    <div ref={frame} className={styles.frame} onMouseDown={preventButtonFocus}>
      <header className={styles.bar}>
        {tabs}
        <span className={styles.tools}>{tools}</span>
      </header>
      <div inert={hiddenPart !== undefined} className={styles.body}>
        {children}
      </div>
      {hiddenPart !== undefined && (
        <div role="note" className={styles.mask}>
          <Icon name="headphones" size={32} />
          <p>{`听写模式下，${hiddenPart}暂时不可见`}</p>
          <p className={styles.hint}>按 Esc 退出听写就回来</p>
        </div>
      )}
    </div>
  );
}
