import { Problem, Toast } from '../../kit';
import styles from './VideoStage.module.css';

interface StageNoticesProps {
  readonly error: string | null;
  readonly hint: string | null;
  readonly onDismissHint: () => void;
}

/** What went wrong with the film stands in its place; a hint lies over it. */
export const StageNotices = ({ error, hint, onDismissHint }: StageNoticesProps) => (
  <>
    {error !== null && (
      <div className={styles.error}>
        <Problem text={error} />
      </div>
    )}
    {hint !== null && <Toast text={hint} onClose={onDismissHint} />}
  </>
);
