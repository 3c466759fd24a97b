/*
 * Asks for the email address and, when usePassword is set, for the password as well. Both values
 * live in the flow, and StepForm hands the submit to the sheet, where the flow chooses between
 * signing in and mailing a code. The links below change the way of signing in or open pages of the
 * site.
 */
import { deployment } from '../../../../src/settings/serversAndAddresses';
import { Button, TextField } from '../../kit';
import accountStyles from '../account.module.css';
import { EmailField } from './EmailField';
import type { StepProps } from './LoginSheet';
import styles from './LoginSheet.module.css';
import { SameAccount } from './SameAccount';
import { StepForm } from './StepForm';

/**
 * The path is appended as it stands, so it has to bring its own leading slash.
 */
const openSite = (path: string) => tessaline.openPage(deployment.siteUrl + path);

export function EmailForm({ flow, state, onSubmit }: StepProps) {
  // Switching to a mailed code removes only the password field: the typed password stays in the
  // flow and is there again after switching back.
  const { usePassword, password } = state;
  return (
    <>
      <SameAccount />
      <StepForm state={state} submitLabel={usePassword ? '登录' : '发验证码'} onSubmit={onSubmit}>
        <EmailField flow={flow} state={state} />
        {usePassword && (
          <div className={accountStyles.labelled}>
            <span aria-hidden="true">密码</span>
            <TextField
              label="密码"
              type="password"
              placeholder="密码"
              autoComplete="current-password"
              data-autofocus=""
              value={password}
              onChange={(typed) => flow.type({ password: typed })}
            />
            <Button kind="link" className={styles.forgot} onClick={flow.forgetPassword}>
              忘记密码
            </Button>
          </div>
        )}
      </StepForm>
      <div className={styles.links}>
        <Button kind="link" onClick={flow.switchWay}>
          {usePassword ? '用验证码登录' : '用密码登录'}
        </Button>
        <Button kind="link" onClick={() => openSite('/privacy')}>
          隐私政策
        </Button>
        <Button kind="link" onClick={() => openSite('/terms')}>
          用户协议
        </Button>
      </div>
    </>
  );
}
