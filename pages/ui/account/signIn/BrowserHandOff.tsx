/*
 * Offers two ways on while sign-in continues in the browser: ask the account whether the result
 * has come, or open the browser page once more. Both go through the account store. Only the cancel
 * link uses the flow, whose back() cancels a pending provider sign-in.
 */
import { useState } from 'react';
import { Button } from '../../kit';
import { Alert } from '../Alert';
import type { StepProps } from './LoginSheet';
import styles from './LoginSheet.module.css';

/** Shown while a provider's page is open elsewhere. */
export function BrowserHandOff({ account, flow }: StepProps) {
  const [isConfirming, setIsConfirming] = useState(false);
  const [error, setError] = useState<string | null>(null);

  async function confirm() {
    setIsConfirming(true);
    setError(null);
    const isSignedIn = await account.refreshNow();
    setIsConfirming(false);
    // Success needs no message here, because the sheet around this step decides what is shown
    // next.
    if (isSignedIn) return;
    setError('还没收到登录结果。浏览器里完成后这里会自动登录，也可以点「重新打开浏览器」再来一次');
  }

  return (
    <>
      <p className={styles.line}>选好账号并确认，回到这里就登上了</p>
      <ol className={styles.steps}>
        <li>在浏览器里选要登录的账号</li>
        <li>点「继续」授权</li>
        <li>回到这里，自动登录</li>
      </ol>
      <Alert text={error} />
      <Button
        kind="primary"
        size="large"
        isOff={isConfirming}
        data-autofocus=""
        onClick={() => void confirm()}
      >
        {isConfirming ? '正在确认…' : '我已完成登录'}
      </Button>
      <Button size="large" onClick={account.reopenBrowser}>
        重新打开浏览器
      </Button>
      <div className={styles.links}>
        <Button kind="link" onClick={flow.back}>
          取消
        </Button>
      </div>
    </>
  );
}
