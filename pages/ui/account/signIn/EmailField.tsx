/*
 * Edits the flow's email as typed, spaces included. It is marked invalid for WRONG_EMAIL alone, so
 * another error, such as a missing password, doesn't draw the sheet's focus back here.
 */
import { WRONG_EMAIL } from '../../../../src/account/accountErrors';
import { TextField } from '../../kit';
import styles from '../account.module.css';
import type { StepProps } from './LoginSheet';

export const EmailField = ({ flow, state }: Pick<StepProps, 'flow' | 'state'>) => (
  <div className={styles.labelled}>
    <span aria-hidden="true">邮箱</span>
    <TextField
      label="邮箱"
      type="email"
      inputMode="email"
      autoComplete="email"
      placeholder="name@example.com"
      aria-invalid={state.error === WRONG_EMAIL}
      data-autofocus=""
      value={state.email}
      onChange={(email) => flow.type({ email })}
    />
  </div>
);
