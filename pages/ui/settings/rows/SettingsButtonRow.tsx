import type { ReactNode } from 'react';
import { Icon, type IconName, OFF } from '../../kit';
import styles from './rows.module.css';

interface SettingsButtonRowProps {
  readonly label: string;
  readonly icon: IconName;
  readonly mark: string;
  /** How things stand. */
  readonly value?: ReactNode;
  /** Its tooltip, where there is more to say. */
  readonly title?: string;
  /** Where it leads: `chev` inside the application, `external` out of it. */
  readonly end?: 'chev' | 'external';
  readonly hasDialog?: boolean;
  readonly isBusy?: boolean;
  readonly onClick: () => void;
}

/** A row that does something, or leads somewhere. */
export const SettingsButtonRow = (props: SettingsButtonRowProps) => (
  <button
    type="button"
    data-setting={props.mark}
    title={props.title}
    aria-haspopup={props.hasDialog ? 'dialog' : undefined}
    className={`${styles.row} ${styles.button}`}
    onClick={props.onClick}
    {...(props.isBusy && OFF)}
  >
    <span className={styles.head}>
      <Icon name={props.icon} size={16} />
      <span className={styles.name}>{props.label}</span>
      {props.value && <span className={styles.value}>{props.value}</span>}
    </span>
    {props.end && <Icon name={props.end} size={16} />}
  </button>
);
