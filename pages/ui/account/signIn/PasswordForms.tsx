/*
 * Covers both ends of password recovery: asking for a code by email and, once that code is
 * verified, choosing the new password. Each form edits the flow's state and submits through
 * StepForm.
 */
import { NewPasswordField } from '../NewPasswordField';
import { EmailField } from './EmailField';
import type { StepProps } from './LoginSheet';
import styles from './LoginSheet.module.css';
import { StepForm } from './StepForm';

export const ForgottenForm = ({ flow, state, onSubmit }: StepProps) => (
  <>
    <p className={styles.line}>验证码发到注册时用的邮箱</p>
    <StepForm state={state} submitLabel="发验证码" onSubmit={onSubmit}>
      <EmailField flow={flow} state={state} />
    </StepForm>
  </>
);

/**
 * The address is shown, not edited. Any error marks the password field as wrong, as it is the only
 * one to correct.
 */
export const NewPasswordForm = ({ flow, state, onSubmit }: StepProps) => (
  <>
    <p className={styles.line}>
      <b data-no-i18n="">{state.email.trim()}</b>
    </p>
    <StepForm state={state} submitLabel="保存新密码" onSubmit={onSubmit}>
      {/* The password belongs to this address: so do those who keep passwords for the user. */}
      <input type="hidden" autoComplete="username" value={state.email.trim()} readOnly />
      <NewPasswordField
        value={state.newPassword}
        isWrong={state.error !== null}
        onChange={(newPassword) => flow.type({ newPassword })}
      />
    </StepForm>
  </>
);
