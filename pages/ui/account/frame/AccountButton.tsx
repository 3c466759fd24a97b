/*
 * Draws the account entry from the store's view and sync state. Nothing shows while the view is
 * unknown. A signed-out or expired view gives a plain login button that calls onOpen. Any other
 * state, 'unverified' included, gives a menu behind the account's initial, holding the email, the
 * sync label if there is one, and an entry that calls onOpen too.
 */
import { localize } from '../../../../src/i18n';
import { Button, DotsMenu, Icon, MenuItem, useObservable, useUiLang } from '../../kit';
import { accountInitial } from '../accountInitial';
import type { AccountStore } from '../accountStore';
import { syncStateLabel } from '../syncTexts';
import styles from './AccountButton.module.css';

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
  // A view may come without an email. The empty string is then dropped by filter(Boolean), so the
  // menu's label does not begin with a stray separator.
  const email = view.email ?? '';
  const syncText = syncStateLabel(sync);
  return (
    <DotsMenu
      label={[email, localize(syncText)].filter(Boolean).join(' · ')}
      trigger={
        <span data-no-i18n="" data-sync={sync?.state} className={styles.initial}>
          {accountInitial(email)}
        </span>
      }
      items={(close) => (
        <>
          <div className={styles.who}>
            <b data-no-i18n="">{email}</b>
            {syncText && (
              <span title={sync?.state === 'error' ? sync.message : undefined}>
                <Icon name="synced" size={14} />
                {syncText}
              </span>
            )}
          </div>
          <MenuItem
            icon="account"
            onClick={() => {
              close();
              onOpen();
            }}
          >
            账号与同步
          </MenuItem>
        </>
      )}
    />
  );
}
