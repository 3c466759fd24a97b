import { localize } from '../../../../src/i18n';
import { Button, useObservable, useUiLang } from '../../kit';
import type { AccountStore } from '../accountStore';
import { accountInitial, syncStateLabel } from '../section/accountTexts';
import styles from './frame.module.css';

interface AccountButtonProps {
  readonly account: AccountStore;
  readonly onOpen: () => void;
}

/** Who is signed in and whether the sync works, at the top of the window. */
export function AccountButton({ account, onOpen }: AccountButtonProps) {
  const { view, sync } = useObservable(account);
  useUiLang();
  if (!view) return null;
  if (view.state === 'signed-out' || view.state === 'expired') {
    return (
      <Button kind="quiet" onClick={onOpen}>
        登录
      </Button>
    );
  }
  const email = view.email ?? '';
  const title = [email, localize(syncStateLabel(sync))].filter(Boolean).join(' · ');
  return (
    <button
      type="button"
      data-no-i18n=""
      aria-label={title}
      title={title}
      data-sync={sync?.state}
      className={styles.initial}
      onClick={onOpen}
    >
      {accountInitial(email)}
    </button>
  );
}
