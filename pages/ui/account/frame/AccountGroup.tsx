/*
 * Shows AccountSection for a known account, otherwise a short section with a login button. The
 * section for the account disappears once the account is deleted, so the message about the
 * deletion is kept here, one level up.
 */
import { useEffect, useState } from 'react';
import { SIGN_IN_PROMPTS } from '../../../../src/account/signInPrompts';
import { Button, useObservable } from '../../kit';
import type { AccountStore } from '../accountStore';
import { AccountSection } from '../settings/AccountSection';
import styles from './AccountGroup.module.css';

interface AccountGroupProps {
  readonly account: AccountStore;
  readonly onLogin: () => void;
}

/** The account among the settings, or the way to one. */
export function AccountGroup({ account, onLogin }: AccountGroupProps) {
  const { view, sync } = useObservable(account);
  const [deletionNote, setDeletionNote] = useState<string | null>(null);
  const isSignedIn = view?.state === 'signed-in' || view?.state === 'unverified';
  useEffect(() => {
    // Somebody signed in again, so the message about the deleted account no longer applies.
    if (isSignedIn) setDeletionNote(null);
  }, [isSignedIn]);

  if (!view) return null;
  // AccountSection needs an email, so a view without one gets the login section below.
  if (isSignedIn && view.email) {
    return (
      <AccountSection
        account={account}
        email={view.email}
        sync={sync}
        isUnverified={view.state === 'unverified'}
        onDeleted={setDeletionNote}
      />
    );
  }
  // Only an expired sign-in has a line of its own; a deletion note takes precedence over it.
  const line = view.state === 'expired' ? SIGN_IN_PROMPTS.expired.line : null;
  return (
    <section className={styles.away}>
      <h2>账号</h2>
      {(deletionNote ?? line) && <p role="status">{deletionNote ?? line}</p>}
      <Button kind="primary" onClick={onLogin}>
        登录
      </Button>
    </section>
  );
}
