// What stands where content is missing: nothing there, not loaded, still loading.
import type { ReactNode } from 'react';
import { Button } from '../controls/Button';
import { Icon, type IconName } from '../icons/Icon';
import styles from './MissingContent.module.css';

interface EmptyProps {
  readonly icon: IconName;
  /** One sentence. */
  readonly text: ReactNode;
  /** At most one button. */
  readonly action?: ReactNode;
}

export const Empty = ({ icon, text, action }: EmptyProps) => (
  <div className={styles.notice}>
    <span className={styles.emptyIcon}>
      <Icon name={icon} size={32} />
    </span>
    <p className={styles.emptyText}>{text}</p>
    {action}
  </div>
);

interface ProblemProps {
  /** What happened. */
  readonly text: string;
  readonly onRetry?: () => void;
  /** The way on where trying again is no use. */
  readonly action?: ReactNode;
}

export const Problem = ({ text, onRetry, action }: ProblemProps) => (
  <div role="alert" className={styles.notice}>
    <span className={styles.problemIcon}>
      <Icon name="failed" size={24} />
    </span>
    <p>{text}</p>
    {onRetry && <Button onClick={onRetry}>重试</Button>}
    {action}
  </div>
);

interface SkeletonProps {
  /** Each line's width in percent. */
  readonly lines?: readonly number[];
}

/** Stands for a text that takes a moment. */
export const Skeleton = ({ lines = [72, 100, 46] }: SkeletonProps) => (
  <div role="status" aria-label="加载中" className={styles.skeleton}>
    {lines.map((width, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: bars are nothing but their places
      <span key={index} style={{ width: `${width}%` }} />
    ))}
  </div>
);
