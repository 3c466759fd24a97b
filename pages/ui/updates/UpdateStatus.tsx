/*
 * Turns the current update step into one item for the window's bar. Steps that only need waiting,
 * or no action, become text with a ring or an icon; a ready or failed update becomes a button that
 * calls onInstall or onRetry. It keeps no state, so what is seen follows the step passed in.
 */
import { Button, Icon, ProgressRing } from '../kit';
import styles from './UpdateStatus.module.css';
import { updateAnswer } from './updateTexts';
import type { UpdateStep } from './whenUpdatesShow';

interface UpdateStatusProps {
  readonly update: UpdateStep;
  readonly onInstall: () => void;
  readonly onRetry: () => void;
}

/** How an update stands, in the window's bar. */
export function UpdateStatus({ update, onInstall, onRetry }: UpdateStatusProps) {
  // The ready and failed cases leave this text aside and use shorter words of their own.
  const { text } = updateAnswer(update);
  switch (update.kind) {
    case 'checking':
      return (
        <span role="status" className={styles.status}>
          <ProgressRing label={text} />
          <span>{text}</span>
        </span>
      );
    case 'latest':
      return (
        <span role="status" className={styles.status}>
          <Icon name="check" size={16} />
          <span>{text}</span>
        </span>
      );
    // The text changes with the percentage, and without role="status" it is no live region that
    // would announce each change. The ring takes a fraction: 40 percent is a share of 0.4.
    case 'downloading':
      return (
        <span className={styles.status}>
          <span className={styles.ring}>
            <ProgressRing label={text} share={update.percent / 100} size={22} />
            <Icon name="download" size={12} />
          </span>
          <span>{text}</span>
        </span>
      );
    case 'ready':
      return (
        <Button
          size="small"
          aria-label={`重启更新到 ${update.version}`}
          title="重启后就是新版本"
          onClick={onInstall}
        >
          <span className={styles.version}>{`新版本 ${update.version}`}</span>
          <span>重启</span>
        </Button>
      );
    case 'installing':
      return (
        <span role="status" className={styles.status}>
          <ProgressRing label={text} />
          <span>{text}</span>
        </span>
      );
    // The reason is only in the tooltip and the spoken label, so its length doesn't widen the bar.
    case 'failed':
      return (
        <Button
          size="small"
          icon="failed"
          aria-label={`更新没成功：${update.reason}。重试`}
          title={update.reason}
          onClick={onRetry}
        >
          <span className={styles.version}>更新没成功</span>
          <span>重试</span>
        </Button>
      );
  }
}
