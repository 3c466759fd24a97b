/*
 * Shows one step of signing in at a time and moves the focus as the steps change. The flow,
 * created once per sheet, decides the mode, but a pending provider sign-in in the account store
 * takes precedence over it. Steps edit the flow directly and submit through the sheet, which
 * closes when flow.submit() answers true.
 */
import { useEffect, useRef, useState } from 'react';
import { IconButton, Sheet, useObservable } from '../../kit';
import type { AccountStore } from '../accountStore';
import { BrowserHandOff } from './BrowserHandOff';
import { CodeForm } from './CodeForm';
import { EmailForm } from './EmailForm';
import styles from './LoginSheet.module.css';
import { type AuthProviders, useAuthProviders } from './offeredProviders';
import { ForgottenForm, NewPasswordForm } from './PasswordForms';
import { createSignInFlow, type SignInFlow, type SignInMode, type SignInState } from './signInFlow';
import { WaysToSignIn } from './WaysToSignIn';

interface LoginSheetProps {
  readonly account: AccountStore;
  /** Closed by the user, or because somebody has signed in. */
  readonly onClose: () => void;
}

/** What each step of the sheet works with. */
export interface StepProps {
  readonly account: AccountStore;
  readonly flow: SignInFlow;
  readonly state: SignInState;
  readonly providers: AuthProviders;
  readonly onSubmit: () => void;
}

const TITLES: Readonly<Record<SignInMode, string>> = {
  login: '登录',
  email: '登录',
  code: '填验证码',
  forgot: '找回密码',
  newpw: '设新密码',
};

/**
 * Needs an entry for each SignInMode, since the sheet looks up its step by the flow's mode.
 */
const STEPS = {
  login: WaysToSignIn,
  email: EmailForm,
  code: CodeForm,
  forgot: ForgottenForm,
  newpw: NewPasswordForm,
} as const;

/** Goes to what is wrong or still missing. */
function focusNextField(step: Element | null) {
  // The order of preference is the first invalid field, the first empty one, then the last. With
  // the address filled in and the password empty, the password gets the focus.
  const fields = [...(step?.querySelectorAll<HTMLInputElement>('[data-autofocus]') ?? [])];
  const wrong = fields.find(({ ariaInvalid }) => ariaInvalid === 'true');
  const next = wrong ?? fields.find(({ value }) => value === '') ?? fields.at(-1);
  next?.focus();
}

export function LoginSheet({ account, onClose }: LoginSheetProps) {
  // The initializer runs once per mounted sheet, so typed text survives renders, and the flow
  // reads the account's email and recovery state only at that moment.
  const [flow] = useState(() => createSignInFlow(account));
  const state = useObservable(flow);
  const isInBrowser = useObservable(account, ({ oauth }) => oauth !== null);
  const providers = useAuthProviders();
  const body = useRef<HTMLDivElement>(null);
  const { mode, usePassword, error } = state;

  // flow.close is the effect's cleanup: it stops the countdown when the sheet goes.
  useEffect(() => flow.close, [flow]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: these are the moments, not the means
  useEffect(() => focusNextField(body.current), [mode, usePassword, isInBrowser]);
  // An error goes with the next key, and that key is part of what is being typed.
  useEffect(() => {
    // Only a new error moves the focus. Its disappearance comes from typing, which must not be
    // interrupted.
    if (error !== null) focusNextField(body.current);
  }, [error]);

  // Leaving by hand also gives up a pending provider sign-in or recovery. A successful submit
  // calls onClose directly and skips both.
  function close() {
    account.cancelOAuth();
    account.endRecovery();
    onClose();
  }

  async function submit() {
    if (await flow.submit()) onClose();
  }

  const Step = isInBrowser ? BrowserHandOff : STEPS[mode];
  // The first step has nothing before it, and a new password can't be stepped back from here.
  const canGoBack = isInBrowser || ['email', 'code', 'forgot'].includes(mode);
  return (
    <Sheet
      title={isInBrowser ? '在浏览器里继续登录' : TITLES[mode]}
      className={styles.sheet}
      hasClose
      isFirm
      lead={canGoBack && <IconButton label="返回" icon="back" onClick={flow.back} />}
      onClose={close}
    >
      <div ref={body} className={styles.step}>
        <Step
          account={account}
          flow={flow}
          state={state}
          providers={providers}
          onSubmit={() => void submit()}
        />
      </div>
    </Sheet>
  );
}
