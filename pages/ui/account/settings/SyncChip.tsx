/*
 * A small label for the state of the sync, with the error's message as its tooltip and, if asked
 * for, a help mark.
 */
import type { SyncStatusView } from '../../../../src/account/accountReplies';
import { HelpMark, Icon } from '../../kit';
import { SYNC_SCOPE_TIP, syncStateLabel } from '../syncTexts';
import styles from './AccountSection.module.css';

interface SyncChipProps {
  readonly sync: SyncStatusView | null;
  /** With a "?" that tells what is synced. */
  readonly hasTip?: boolean;
}

export function SyncChip({ sync, hasTip }: SyncChipProps) {
  const label = syncStateLabel(sync);
  // Without a label there is nothing to show, and the help mark goes as well.
  if (!label) return null;
  return (
    <span className={styles.chip} title={sync?.state === 'error' ? sync.message : undefined}>
      <Icon name="synced" size={14} />
      <span className={styles.state}>{label}</span>
      {hasTip && <HelpMark label="同步哪些" text={SYNC_SCOPE_TIP} />}
    </span>
  );
}
