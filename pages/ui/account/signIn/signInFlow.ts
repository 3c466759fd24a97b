/*
 * Runs the steps of signing in as a small state machine over one observable. submit() picks the
 * handler of the present mode; it checks the input, calls the account through run(), and either
 * moves to another mode or answers true when signing in is done. Codes serve login, signup and
 * recovery alike, and codePurpose remembers which. The countdown runs beside this and has to be
 * stopped with close().
 */
import { PASSWORD_MISSING, WRONG_EMAIL } from '../../../../src/account/accountErrors';
import type { AccountResult } from '../../../../src/account/accountReplies';
import {
  CODE_DIGITS,
  isOtpCode,
  isValidEmail,
  type OtpPurpose,
} from '../../../../src/account/emailAndCode';
import { isValidPassword, wrongPasswordText } from '../../../../src/account/password';
import { CODE_WAIT_SEC } from '../../../../src/account/signInTimeLimits';
import { startCountdown } from '../../../../src/state/countdown';
import { createObservable, type Observable } from '../../../../src/state/observable';
import type { AccountStore } from '../accountStore';

/** What the sheet shows while nobody signs in at a provider. */
export type SignInMode = 'login' | 'email' | 'code' | 'forgot' | 'newpw';

export interface SignInState {
  readonly mode: SignInMode;
  readonly email: string;
  readonly password: string;
  /** By password in place of a mailed code. */
  readonly usePassword: boolean;
  readonly code: string;
  readonly codePurpose: OtpPurpose;
  readonly newPassword: string;
  readonly error: string | null;
  readonly busy: boolean;
  /** Seconds until another code may be sent. */
  readonly countdown: number;
}

type Typed = Pick<SignInState, 'email' | 'password' | 'code' | 'newPassword'>;

/** The steps of signing in, without their looks. */
export interface SignInFlow extends Observable<SignInState> {
  type(part: Partial<Typed>): void;
  /** Takes what the present mode asks for. True when that was the last step. */
  submit(): Promise<boolean>;
  resend(): Promise<void>;
  chooseEmail(): void;
  switchWay(): void;
  forgetPassword(): void;
  back(): void;
  close(): void;
}

export function createSignInFlow(account: AccountStore): SignInFlow {
  // A recovery already under way starts at the new password, skipping the address and the code.
  const { view, lastEmail, recovering } = account.get();
  const state = createObservable<SignInState>({
    mode: recovering ? 'newpw' : 'login',
    email: view?.email ?? lastEmail ?? '',
    password: '',
    usePassword: false,
    code: '',
    codePurpose: 'login',
    newPassword: '',
    error: null,
    busy: false,
    countdown: 0,
  });
  // The state keeps the address as typed; each check and request uses this trimmed form.
  const address = () => state.get().email.trim();

  let stopCountdown = () => {};
  // A result without a wait falls back to CODE_WAIT_SEC. The previous countdown is stopped first,
  // or two would write to the same field.
  function countDown({ wait = CODE_WAIT_SEC }: AccountResult) {
    stopCountdown();
    stopCountdown = startCountdown(
      wait,
      (countdown) => state.patch({ countdown }),
      () => state.patch({ countdown: 0 }),
    );
  }

  /** Answers the result when it went well. Otherwise its message is shown. */
  async function run(operation: Promise<AccountResult>): Promise<AccountResult | undefined> {
    // Remembered before the wait, to tell afterwards whether the answer still belongs to the step
    // on screen.
    const { mode } = state.get();
    state.patch({ busy: true, error: null });
    const result = await operation;
    // Cleared before the mode is compared, because a dropped answer would otherwise leave the flow
    // busy and block each later submit.
    state.patch({ busy: false });
    // The user has gone back meanwhile.
    if (state.get().mode !== mode) return undefined;
    if (result.ok) return result;
    state.patch({ error: result.message });
    return undefined;
  }

  // Answers false so that a handler can show the message and report "not finished" in one return.
  function refuse(error: string): false {
    state.patch({ error });
    return false;
  }

  // Also empties the code, so digits from an earlier mail aren't offered for the new one.
  function askForCode(result: AccountResult, codePurpose: OtpPurpose): false {
    countDown(result);
    state.patch({ mode: 'code', code: '', codePurpose });
    return false;
  }

  async function submitEmail() {
    const { usePassword, password } = state.get();
    if (!isValidEmail(address())) return refuse(WRONG_EMAIL);
    if (usePassword) {
      if (!password) return refuse(PASSWORD_MISSING);
      return (await run(account.signIn(address(), password))) !== undefined;
    }
    const sent = await run(account.requestCode(address()));
    // Without a next step there are two cases: undefined means the request failed or was dropped
    // and gives false; a good result means signing in is finished and gives true.
    if (!sent?.next) return sent !== undefined;
    return askForCode(sent, sent.next === 'verify-signup' ? 'signup' : 'login');
  }

  async function submitForgotten() {
    if (!isValidEmail(address())) return refuse(WRONG_EMAIL);
    const sent = await run(account.recover(address()));
    if (!sent) return false;
    // A good result without a next step has no code to wait for, so its message is shown and the
    // mode stays.
    return sent.next ? askForCode(sent, 'recovery') : refuse(sent.message);
  }

  async function submitCode() {
    const { code, codePurpose } = state.get();
    // Stops without a message; the form already marks its button as incomplete.
    if (!isOtpCode(code)) return false;
    const verified = await run(account.verifyCode(address(), code, codePurpose));
    // Only 'set-password' leads on to another step. A failed check is undefined here and answers
    // false, while any other good result answers true.
    if (verified?.next !== 'set-password') return verified !== undefined;
    state.patch({ mode: 'newpw', newPassword: '' });
    return false;
  }

  async function submitNewPassword() {
    const { newPassword } = state.get();
    if (!isValidPassword(newPassword)) return refuse(wrongPasswordText(newPassword));
    return (await run(account.setPassword(newPassword))) !== undefined;
  }

  const submitOf: Readonly<Record<SignInMode, () => Promise<boolean>>> = {
    // The first step has no form; its buttons act directly.
    login: async () => false,
    email: submitEmail,
    code: submitCode,
    forgot: submitForgotten,
    newpw: submitNewPassword,
  };

  function chooseEmail() {
    account.clearOAuthFailed();
    state.patch({ mode: 'email', error: null });
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    // Only the code is filtered: "１２a3" becomes "12a3" and then "123". Other texts pass unchanged.
    type({ code, ...texts }) {
      // Asian input methods write wide digits.
      const digits = code?.normalize('NFKC').replace(/\D/g, '').slice(0, CODE_DIGITS);
      // The code is left out of the patch when it wasn't given, so typing an address doesn't erase
      // it. Any typing clears the error.
      state.patch({ ...texts, ...(digits !== undefined && { code: digits }), error: null });
    },
    async submit() {
      const { busy, mode } = state.get();
      return busy ? false : submitOf[mode]();
    },
    async resend() {
      const { busy, countdown, codePurpose } = state.get();
      // The countdown is checked here as well as in the form, so a call during the wait sends
      // nothing.
      if (busy || countdown > 0) return;
      const sent = await run(account.resendCode(address(), codePurpose));
      if (sent) countDown(sent);
    },
    chooseEmail,
    switchWay: () => state.patch({ usePassword: !state.get().usePassword, error: null }),
    forgetPassword: () => state.patch({ mode: 'forgot', error: null }),
    back() {
      // While a provider's page is open, going back only cancels that and leaves the mode as it
      // was.
      if (account.get().oauth) return account.cancelOAuth();
      const { mode, codePurpose } = state.get();
      // A recovery code leads back to 'forgot', other codes to 'email'. Modes not listed, 'email'
      // among them, fall back to 'login'.
      const before: Partial<Record<SignInMode, SignInMode>> = {
        code: codePurpose === 'recovery' ? 'forgot' : 'email',
        forgot: 'email',
      };
      state.patch({ mode: before[mode] ?? 'login', error: null });
    },
    close: () => stopCountdown(),
  };
}
