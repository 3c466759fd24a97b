/*
 * Shows a labelled field for a new password; the parent keeps the text and decides whether it is
 * wrong.
 */
import { NEW_PASSWORD_LABEL, SHORTEST_PASSWORD_LENGTH } from '../../../src/account/password';
import { TextField } from '../kit';
import styles from './account.module.css';

interface NewPasswordFieldProps {
  readonly value: string;
  readonly isWrong: boolean;
  readonly onChange: (text: string) => void;
}

export function NewPasswordField({ value, isWrong, onChange }: NewPasswordFieldProps) {
  // The visible label is hidden from assistive technology because the field gets the same text as
  // its own label.
  return (
    <div className={styles.labelled}>
      <span aria-hidden="true">{NEW_PASSWORD_LABEL}</span>
      <TextField
        label={NEW_PASSWORD_LABEL}
        type="password"
        autoComplete="new-password"
        minLength={SHORTEST_PASSWORD_LENGTH}
        aria-invalid={isWrong}
        data-autofocus=""
        value={value}
        onChange={onChange}
      />
    </div>
  );
}
