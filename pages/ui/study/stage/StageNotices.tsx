import { Problem, Toast } from '../../kit';
import type { FilmState } from '../filmSource';
import styles from './VideoStage.module.css';

export interface StageNoticesProps extends Pick<FilmState, 'hintAction'> {
  /** Why there is no film to see or hear. */
  readonly error: string | null;
  /** Where the film may play after all. */
  readonly onRetry: (() => void) | undefined;
  readonly hint: string | null;
  readonly onDismissHint: () => void;
}

/** What went wrong with the film stands in its place; a hint lies over it. */
export const StageNotices = ({ error, onRetry, ...props }: StageNoticesProps) => (
  <>
    {error !== null && (
      <div className={styles.error}>
        <Problem text={error} onRetry={onRetry} />
      </div>
    )}
    {props.hint !== null && (
      <Toast
        text={props.hint}
        action={props.hintAction ?? undefined}
        onClose={props.onDismissHint}
      />
    )}
  </>
);
