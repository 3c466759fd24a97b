/*
 * Lays out the settings of a signed-in account: who it is, the sync rows, the mail switch, and the
 * ways to change the password, sign out or delete the account. One piece of state decides which
 * dialog is open, so there is never more than one. The dialogs for the password and for deletion
 * make their own requests and report back with a message, whereas signing out is run from here
 * after its dialog has closed.
 */
import { useState } from 'react';
import type { SyncStatusView } from '../../../../src/account/accountReplies';
import { SIGN_IN_PROMPTS } from '../../../../src/account/signInPrompts';
import { Button, Disclosure, Icon } from '../../kit';
import { Alert } from '../Alert';
import { accountInitial } from '../accountInitial';
import type { AccountStore } from '../accountStore';
import { reasonOf, useOperation } from '../useOperation';
import { useRecheck } from '../useRecheck';
import styles from './AccountSection.module.css';
import { ChangePasswordDialog } from './ChangePasswordDialog';
import { DeleteAccountDialog } from './DeleteAccountDialog';
import { MarketingRow } from './MarketingRow';
import { Row } from './Row';
import { SignOutDialog } from './SignOutDialog';
import { SyncChip } from './SyncChip';
import { LineSyncRow, SyncRows } from './SyncRows';

interface AccountSectionProps {
  readonly account: AccountStore;
  /** Whoever is signed in. */
  readonly email: string;
  /**
   * Passed on to the chip and the sync rows, which each cope with null.
   */
  readonly sync: SyncStatusView | null;
  /** The service was out of reach for so long that it has to confirm the account. */
  readonly isUnverified: boolean;
  /** Hears what to tell once the account is gone. */
  readonly onDeleted: (note: string) => void;
}

export function AccountSection(props: AccountSectionProps) {
  const { account, email, sync, isUnverified, onDeleted } = props;
  // Null means no dialog. A dialog is mounted only while its name is set, so it starts with fresh
  // fields each time it opens.
  const [dialog, setDialog] = useState<'password' | 'signOut' | 'delete' | null>(null);
  // The message after a changed password. It stays until another change replaces it or the section
  // goes.
  const [note, setNote] = useState<string | null>(null);
  // Kept here and not in SignOutDialog, which is gone by the time the request runs. The button and
  // the alert below it show the progress and the failure.
  const leaving = useOperation();
  const close = () => setDialog(null);

  // The store reports failure in its result, while run expects a thrown error, so the message is
  // carried over in one. `wipe` goes to the store as chosen in the dialog.
  async function signOut(wipe: boolean) {
    const result = await account.signOut(wipe);
    if (!result.ok) throw new Error(result.message);
  }

  return (
    <section className={styles.section}>
      <h2 className={styles.title}>账号</h2>
      <div className={styles.block}>
        <div className={styles.who}>
          <span aria-hidden="true" data-no-i18n="" className={styles.avatar}>
            {accountInitial(email)}
          </span>
          <span data-no-i18n="" className={styles.email} title={email}>
            {email}
          </span>
          <SyncChip sync={sync} hasTip />
        </div>
        {isUnverified && <UnverifiedRow account={account} />}
        <SyncRows account={account} sync={sync} />
      </div>
      <div className={styles.block}>
        <LineSyncRow account={account} sync={sync} />
        <MarketingRow account={account} />
      </div>

      <h3 className={styles.heading}>账号管理</h3>
      <div className={styles.block}>
        <button type="button" className={styles.open} onClick={() => setDialog('password')}>
          修改密码
          <Icon name="chev" />
        </button>
      </div>
      {note && <p role="status">{note}</p>}

      <Button isOff={leaving.isBusy} onClick={() => setDialog('signOut')}>
        {leaving.isBusy ? '正在退出…' : '退出登录…'}
      </Button>
      <Alert text={leaving.error} />
      <Disclosure summary="更多" chevron summaryClassName={styles.moreHead}>
        {() => (
          <div className={styles.more}>
            <Button kind="link" onClick={() => setDialog('delete')}>
              删除账号…
            </Button>
          </div>
        )}
      </Disclosure>

      {dialog === 'signOut' && (
        <SignOutDialog
          onCancel={close}
          onConfirm={(wipe) => {
            // Closing first uncovers the button, which then reads as signing out.
            close();
            // Puts the reason behind a fixed beginning, for the alert under the button.
            const describe = (error: unknown) => `退出没成功：${reasonOf(error)}`;
            return leaving.run(() => signOut(wipe), describe);
          }}
        />
      )}
      {dialog === 'password' && (
        <ChangePasswordDialog
          account={account}
          onCancel={close}
          onChanged={(message) => {
            // Called after success only; a failure stays in the dialog with its own alert.
            close();
            setNote(message);
          }}
        />
      )}
      {dialog === 'delete' && (
        <DeleteAccountDialog
          account={account}
          email={email}
          onCancel={close}
          onDeleted={(message) => {
            // The message goes to the parent, because this section is not drawn any more once the
            // account is signed out.
            close();
            onDeleted(message);
          }}
        />
      )}
    </section>
  );
}

/**
 * The row for an account the service has yet to confirm. The prompt supplies both the explanation
 * and the button's text, and a failed check appears in the row itself.
 */
function UnverifiedRow({ account }: Pick<AccountSectionProps, 'account'>) {
  const { line, action } = SIGN_IN_PROMPTS.unverified;
  const { isBusy, error, recheck } = useRecheck(account);

  return (
    <Row error={error} label={line}>
      <Button size="small" isOff={isBusy} onClick={recheck}>
        {isBusy ? '正在重试…' : action}
      </Button>
    </Row>
  );
}
