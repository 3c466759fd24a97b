/*
 * Shows the page on which somebody new picks languages and signs in, or somebody who signed out
 * finds the way back. What it displays is the stored languages with the learner's own picks laid
 * over them, and of these only the picks are saved. For somebody new, finish ends the page, called
 * by the start button or by a completed sign-in that began here. Before that sign-in, signIn puts
 * the picks aside, because the application may restart on the way.
 */
import { useEffect, useId, useRef, useState } from 'react';
import { readLastStudyLang } from '../../../src/settings/lastStudyLang';
import {
  currentDefaults,
  loadSettings,
  saveSettings,
  watchSettings,
} from '../../../src/settings/settingsStore';
import { type AccountStore, awayNotice, RecheckButton } from '../account';
import { AppMark, Button, useObservable } from '../kit';
import {
  dropWelcomePick,
  keepWelcomePick,
  type Languages,
  onboardedItem,
} from './keptWhileSigningIn';
import { LanguageChoice } from './LanguageChoice';
import styles from './WelcomePage.module.css';
import { ShowWall } from './wall/ShowWall';

interface WelcomePageProps {
  readonly account: AccountStore;
  /** Somebody new says what they learn; else this is the way back in. */
  readonly isNew: boolean;
  readonly onDone: () => void;
  readonly onLogin: () => void;
}

/** Long enough for the account to be known, which decides what the buttons are. */
const BUTTONS_WAIT_MS = 2000;

/**
 * Drops the other fields of a settings object, so that only the two languages get into the state.
 */
const languagesOf = ({ studyLang, nativeLang }: Languages): Languages => ({
  studyLang,
  nativeLang,
});

/** The stored languages, but for what the learner chooses. */
function useLanguages(isNew: boolean) {
  const [stored, setStored] = useState(() => languagesOf(currentDefaults()));
  // Kept apart from the stored languages, so that settings which arrive late can't undo a pick. It
  // stays empty as long as nothing was picked, and a mere guess is never saved as a choice.
  const [chosen, setChosen] = useState<Partial<Languages>>({});
  // Turns true after a failed load as well, so that the wall still appears, with the default
  // languages.
  const [isKnown, setIsKnown] = useState(false);
  useEffect(() => {
    // Takes the result of the load and every later change from the watcher. On the way back, the
    // last study language replaces the loaded one.
    const take = (settings: Languages) => setStored(languagesOf(settings));
    // Whoever comes back has signed out, and the settings went with the account.
    Promise.all([loadSettings(), isNew ? null : readLastStudyLang()])
      .then(([settings, last]) => take({ ...settings, ...(last && { studyLang: last }) }))
      .catch((error) => console.warn('[Tessaline] 欢迎页读不到设置，语言先按默认：', error))
      .finally(() => setIsKnown(true));
    // Those of the account may come a moment later.
    return watchSettings(take);
  }, [isNew]);
  const choose = (change: Partial<Languages>) => setChosen((before) => ({ ...before, ...change }));
  // The order matters: a pick hides the stored value of the same field, while the other field goes
  // on following the store.
  return { languages: { ...stored, ...chosen }, chosen, isKnown, choose };
}

/** Covers the window at the first start, and whenever nobody is signed in. */
export function WelcomePage({ account, isNew, onDone, onLogin }: WelcomePageProps) {
  const { languages, chosen, isKnown, choose } = useLanguages(isNew);
  const state = useObservable(account, ({ view }) => view?.state);
  const isRecovering = useObservable(account, ({ recovering }) => recovering);
  const notice = useObservable(account, awayNotice);
  const heading = useId();

  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), BUTTONS_WAIT_MS);
    return () => clearTimeout(timer);
  }, []);
  // After the wait, a state that is still undefined is treated like a signed-out one, and action
  // offers the sign-in.
  const hasButtons = state !== undefined || isLate;

  const wentToSignIn = useRef(false);
  const isDone = useRef(false);
  async function finish() {
    // A ref rather than state, because a second click or the effect below can call this before the
    // next render.
    if (isDone.current) return;
    isDone.current = true;
    const warn = (error: unknown) => console.warn('[Tessaline] 欢迎页的选择没存上：', error);
    // After a sign-in that began here, the kept pick has to stay for the next start, where
    // restoreWelcomePick applies it. In all other cases it is dropped, or that start could apply
    // it again.
    const willRestart = wentToSignIn.current && state === 'signed-in';
    // Each write catches its own error, so that onDone is reached even when nothing could be
    // stored.
    await Promise.all([
      willRestart || dropWelcomePick().catch(warn),
      saveSettings(chosen).catch(warn),
      onboardedItem.setValue(true).catch(warn),
    ]);
    onDone();
  }
  const isBack = isNew && state === 'signed-in' && !isRecovering;
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the sign-in ends the page by itself
  useEffect(() => {
    // Somebody who was signed in from the beginning hasn't been through signIn and gets the start
    // button instead.
    if (isBack && wentToSignIn.current) void finish();
  }, [isBack]);

  function signIn() {
    // Set before onLogin, since the effect above and finish both read it once the account's state
    // changes.
    wentToSignIn.current = true;
    // On the way back there are no languages to choose, so there is nothing to keep. The write
    // isn't awaited, and a failure doesn't hold up the sign-in.
    if (isNew) {
      keepWelcomePick(chosen, Date.now()).catch((error) =>
        console.warn('[Tessaline] 欢迎页的语言没记上：', error),
      );
    }
    onLogin();
  }

  // What had the focus before is out of reach.
  const button = useRef<HTMLButtonElement>(null);
  useEffect(() => {
    // An open dialog keeps its focus. For somebody new, LanguageChoice places it.
    if (!isNew && hasButtons && !document.querySelector('dialog[open]')) {
      button.current?.focus({ focusVisible: false });
    }
  }, [isNew, hasButtons]);

  function action() {
    // Somebody new can start before the account is verified; on the way back, the same state leads
    // to the recheck button.
    if (isNew && (state === 'signed-in' || state === 'unverified')) {
      return (
        <Button kind="primary" size="large" onClick={finish}>
          开始
        </Button>
      );
    }
    if (state === 'unverified') return <RecheckButton ref={button} account={account} />;
    return (
      <Button
        ref={button}
        kind="primary"
        size="large"
        disabled={state === 'signed-in'}
        onClick={signIn}
      >
        登录 / 注册
      </Button>
    );
  }

  return (
    <div role="dialog" aria-modal="true" aria-labelledby={heading} className={styles.page}>
      {isKnown && <ShowWall lang={languages.studyLang} />}
      <div className={styles.panel} data-back={!isNew || undefined}>
        <p className={styles.brand} data-no-i18n="">
          <AppMark size={36} />
          <b>tessaline</b>
          <span>澄汐</span>
        </p>
        <h1 id={heading}>{isNew ? '你在学什么？' : '欢迎回来'}</h1>
        {notice && (
          <p role="status" className={styles.notice}>
            {notice}
          </p>
        )}
        {isNew && <LanguageChoice value={languages} isKnown={isKnown} onChange={choose} />}
        <div className={styles.actions}>{hasButtons && action()}</div>
      </div>
    </div>
  );
}
