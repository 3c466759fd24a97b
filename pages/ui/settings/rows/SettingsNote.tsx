import styles from './rows.module.css';

interface SettingsNoteProps {
  /** Something went wrong. */
  readonly isProblem?: boolean;
  readonly children: string;
}

/** What happened, or what a choice means, below its row. */
export const SettingsNote = ({ isProblem = false, children }: SettingsNoteProps) => (
  <p
    role={isProblem ? 'alert' : 'status'}
    data-problem={isProblem || undefined}
    className={styles.note}
  >
    {children}
  </p>
);
