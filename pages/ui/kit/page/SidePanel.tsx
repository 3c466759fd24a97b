import type { ReactNode, Ref } from 'react';
import { IconButton } from '../controls/IconButton';
import { useEscape } from '../keys/useEscape';
import styles from './SidePanel.module.css';

interface SideSheetProps {
  readonly label: string;
  readonly children: ReactNode;
}

/** A sheet of paper beside a list. */
export const SideSheet = ({ label, children }: SideSheetProps) => (
  <section aria-label={label} className={styles.sheet}>
    {children}
  </section>
);

interface SidePanelProps extends SideSheetProps {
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
    <SideSheet label={label}>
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
