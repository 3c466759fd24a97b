import type { ReactNode } from 'react';
import { HelpMark, Icon, type IconName } from '../../kit';
import styles from './rows.module.css';

export interface RowHelp {
  /** What the text answers, as a question. */
  readonly question: string;
  readonly text: string;
}

export interface SettingsRowProps {
  readonly label: string;
  /** What the search of the settings finds the row by. */
  readonly mark?: string;
  readonly icon?: IconName;
  readonly help?: RowHelp;
  /** How things stand, before the control. */
  readonly value?: ReactNode;
  /** The label is news: changes of it are read aloud. */
  readonly isNews?: boolean;
  /** Belongs to the row above it. */
  readonly isSub?: boolean;
  /** The control takes the width of the block, below the label. */
  readonly isStacked?: boolean;
  /** Something that it depends on is switched off. */
  readonly isOff?: boolean;
  /** The label of what must be switched on before this row has an effect. It can be set already. */
  readonly needs?: string;
  /** The control. It has a name of its own. */
  readonly children?: ReactNode;
}

/** One setting: what it is about, then its control. */
export function SettingsRow(props: SettingsRowProps) {
  const { label, mark, icon, help, value, isNews, isSub, isStacked, isOff, needs } = props;
  return (
    <div
      data-setting={mark}
      data-sub={isSub || undefined}
      data-off={isOff || needs !== undefined || undefined}
      title={needs && `先打开「${needs}」`}
      className={`${styles.row} ${isStacked ? styles.stacked : ''}`}
    >
      <div className={styles.head}>
        {icon && <Icon name={icon} size={16} />}
        <span className={styles.name}>
          <span role={isNews ? 'status' : undefined}>{label}</span>
          {help && <HelpMark label={help.question} text={help.text} />}
        </span>
        {value !== undefined && <span className={styles.value}>{value}</span>}
      </div>
      {props.children && <div className={styles.control}>{props.children}</div>}
    </div>
  );
}
