import { type ReactNode, type Ref, useEffect, useLayoutEffect, useRef } from 'react';
import { IconButton } from '../controls/IconButton';
import { continueFrom } from '../keys/continueFrom';
import { useEscape } from '../keys/useEscape';
import styles from './SidePanel.module.css';

interface SideSheetProps {
  readonly label: string;
  /** What was picked in the list, while anything is. */
  readonly shown: string | undefined;
  readonly children: ReactNode;
}

/** A sheet of paper beside a list. Who picks with the keyboard goes on in it, and back afterwards. */
export function SideSheet({ label, shown, children }: SideSheetProps) {
  const sheet = useRef<HTMLElement>(null);
  const picked = useRef<HTMLElement>(null);
  useEffect(() => {
    const own = sheet.current;
    const pressed = document.activeElement as HTMLElement | null;
    if (shown === undefined || !own || own.contains(pressed)) return;
    // It was open already when the learner came back to this page.
    if (pressed?.contains(own)) own.focus({ preventScroll: true });
    if (!own.parentElement?.contains(pressed)) return;
    picked.current = pressed?.matches(':focus-visible') ? pressed : null;
    if (picked.current) own?.focus({ preventScroll: true });
  }, [shown]);
  useLayoutEffect(() => {
    const own = sheet.current;
    return () => {
      // Who closes it with the mouse may have scrolled the list away from there.
      if (!own?.matches(':focus-visible, :has(:focus-visible)')) return;
      if (picked.current) picked.current.focus();
      else if (own.parentElement) continueFrom(own.parentElement);
    };
  }, []);
  return (
    <section ref={sheet} aria-label={label} tabIndex={-1} className={styles.sheet}>
      {children}
    </section>
  );
}

interface SidePanelProps extends Omit<SideSheetProps, 'shown'> {
  readonly closeLabel?: string;
  readonly closeTip?: string;
  /** What scrolls, for lists that need to know. */
  readonly scroller?: Ref<HTMLDivElement>;
  readonly onClose: () => void;
}

/** A sheet with everything about what was picked in the list. Escape closes it. */
export function SidePanel(props: SidePanelProps) {
  const {
    label,
    closeLabel = '关闭',
    closeTip = '关闭（Esc）',
    scroller,
    onClose,
    children,
  } = props;
  useEscape(true, onClose);
  return (
    <SideSheet label={label} shown={label}>
      <IconButton
        label={closeLabel}
        title={closeTip}
        icon="close"
        className={styles.close}
        onClick={onClose}
      />
      <div ref={scroller} className={styles.body}>
        {children}
      </div>
    </SideSheet>
  );
}
