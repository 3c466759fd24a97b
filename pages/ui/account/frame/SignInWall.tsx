/*
 * Draws a modal wall with a greeting and one button, chosen by the state of the account's view. An
 * unverified account gets a retry that runs recheck through useOperation, with the failure shown
 * below; every other state gets the login button, which hands over to onLogin.
 */
import { useEffect, useId, useRef } from 'react';
import { SIGN_IN_PROMPTS } from '../../../../src/account/signInPrompts';
import { AppMark, Button, useObservable } from '../../kit';
import { Alert } from '../Alert';
import type { AccountStore } from '../accountStore';
import { useOperation } from '../useOperation';
import styles from './frame.module.css';

interface SignInWallProps {
  readonly account: AccountStore;
  readonly onLogin: () => void;
}

/** Covers the window until somebody is signed in. */
export function SignInWall({ account, onLogin }: SignInWallProps) {
  const state = useObservable(account, ({ view }) => view?.state);
  const { isBusy, error, run } = useOperation();
  // Only these two states have a prompt for somebody who comes back. Signed out, or not known yet,
  // leaves null and the title for newcomers.
  const prompt = state === 'expired' || state === 'unverified' ? SIGN_IN_PROMPTS[state] : null;

  const greeting = useId();
  // Both variants of the button take this ref, so the effect focuses whichever is drawn first.
  const button = useRef<HTMLButtonElement>(null);
  // What had the focus before is out of reach.
  useEffect(() => {
    // A dialog that is already open keeps the focus.
    if (!document.querySelector('dialog[open]')) button.current?.focus();
  }, []);

  async function recheck() {
    // recheck answers false instead of throwing, so the failure is turned into an error for run.
    // It needs no message, because the text given to run ignores it.
    if (!(await account.recheck())) throw new Error();
  }

  return (
    <div role="dialog" aria-modal="true" aria-labelledby={greeting} className={styles.wall}>
      <p className={styles.brand} data-no-i18n="">
        <AppMark size={36} />
        <b>tessaline</b>
        <span>澄汐</span>
      </p>
      <h1 id={greeting} className={styles.greeting}>
        {prompt ? '欢迎回来' : SIGN_IN_PROMPTS.new.title}
      </h1>
      {prompt && (
        <p role="status" className={styles.notice}>
          {prompt.line}
        </p>
      )}
      {state === 'unverified' ? (
        <Button
          ref={button}
          kind="primary"
          size="large"
          disabled={isBusy}
          onClick={() => run(recheck, () => '还是连不上 Tessaline 的服务器，稍后再试')}
        >
          重试
        </Button>
      ) : (
        <Button ref={button} kind="primary" size="large" onClick={onLogin}>
          登录 / 注册
        </Button>
      )}
      <Alert text={error} />
    </div>
  );
}
