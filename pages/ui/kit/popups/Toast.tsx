/*
 * Draws a message with an optional action and a close button, and keeps no state or timer of its
 * own: it stays until its owner stops rendering it.
 */
import { Button } from '../controls/Button';
import { IconButton } from '../controls/IconButton';
import { MOVES_VIEWS } from './overHostViews';
import popups from './popups.module.css';
import styles from './Toast.module.css';

interface ToastProps {
  readonly text: string;
  /**
   * Pressing the action calls only `run`; if the toast should go as well, `run` has to see to
   * that.
   */
  readonly action?: { readonly label: string; readonly run: () => void };
  readonly onClose: () => void;
}

/** One sentence at the foot of the page that renders it; that page is `position: relative`. */
export function Toast({ text, action, onClose }: ToastProps) {
  return (
    <div
      role="alert"
      {...MOVES_VIEWS}
      className={`${popups.popup} ${popups.appearing} ${styles.toast}`}
    >
      <span className={styles.text}>{text}</span>
      {action && (
        <Button kind="quiet" className={styles.action} onClick={action.run}>
          {action.label}
        </Button>
      )}
      <IconButton label="关闭提示" title="关闭" icon="close" size="small" onClick={onClose} />
    </div>
  );
}
