import type { ReactNode } from 'react';
import { Button } from '../../kit';
import { Alert } from '../Alert';
import type { StepProps } from './LoginSheet';
import styles from './LoginSheet.module.css';

interface StepFormProps extends Pick<StepProps, 'state' | 'onSubmit'> {
  readonly submitLabel: string;
  /** There is not enough yet to submit. */
  readonly isIncomplete?: boolean;
  readonly children: ReactNode;
}

/** The fields of a step, what was wrong with them, and the button that takes them. */
export function StepForm({ state, submitLabel, isIncomplete, onSubmit, children }: StepFormProps) {
  return (
    <form
      noValidate
      className={styles.form}
      onSubmit={(event) => {
        event.preventDefault();
        onSubmit();
      }}
    >
      {children}
      <Alert text={state.error} />
      <Button
        kind="primary"
        size="large"
        type="submit"
        isOff={state.busy}
        aria-disabled={isIncomplete || undefined}
        className={`${styles.submit} ${isIncomplete ? styles.incomplete : ''}`}
      >
        {submitLabel}
      </Button>
    </form>
  );
}
