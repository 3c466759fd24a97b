import { TextField } from '../kit';
import styles from './account.module.css';

interface NewPasswordFieldProps {
  readonly value: string;
  readonly isWrong: boolean;
  readonly onChange: (text: string) => void;
}

export function NewPasswordField({ value, isWrong, onChange }: NewPasswordFieldProps) {
  const label = '新密码（至少 8 位）';
  return (
    <div className={styles.labelled}>
      <span aria-hidden="true">{label}</span>
      <TextField
        label={label}
        type="password"
        autoComplete="new-password"
        minLength={8}
        aria-invalid={isWrong}
        data-autofocus=""
        value={value}
        onChange={onChange}
      />
    </div>
  );
}
