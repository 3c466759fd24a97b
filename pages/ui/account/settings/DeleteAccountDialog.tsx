/*
 * Confirms the deletion of an account by having its email typed in. The confirm button is off
 * until the typed address matches, and remove tests it again before it calls the store. On success
 * the store's message goes up through onDeleted; on failure it is shown in the dialog, which stays
 * open.
 */
import { useState } from 'react';
import { OTHER_EMAIL_TEXT } from '../../../../src/account/accountErrors';
import { plainEmail, sameEmail } from '../../../../src/account/emailAndCode';
import { ConfirmDialog, TextField } from '../../kit';
import { Alert } from '../Alert';
import styles from '../account.module.css';
import type { AccountStore } from '../accountStore';

interface DeleteAccountDialogProps {
  readonly account: AccountStore;
  readonly email: string;
  readonly onCancel: () => void;
  readonly onDeleted: (message: string) => void;
}

export function DeleteAccountDialog(props: DeleteAccountDialogProps) {
  const { account, email, onCancel, onDeleted } = props;
  const [typed, setTyped] = useState('');
  const [error, setError] = useState<string | null>(null);

  async function remove() {
    // The same test that switches the button off. Here it stops the request and gives a reason.
    if (!sameEmail(typed, email)) return setError(OTHER_EMAIL_TEXT);
    setError(null);
    // Sends what was typed, passed through plainEmail, and not the email from the props.
    const { ok, message } = await account.deleteAccount(plainEmail(typed));
    if (ok) onDeleted(message);
    else setError(message);
  }

  const label = '输入登录邮箱确认';
  return (
    <ConfirmDialog
      title="永久删除账号？"
      confirmLabel="永久删除"
      isDanger
      isOff={!sameEmail(typed, email)}
      onCancel={onCancel}
      onConfirm={remove}
    >
      <p>账号和云端数据会永久清空，不能恢复；这台电脑上这个账号的记录也会清掉。</p>
      <div className={styles.labelled}>
        <span aria-hidden="true">{label}</span>
        <TextField
          label={label}
          type="email"
          data-autofocus=""
          value={typed}
          onChange={(text) => {
            setTyped(text);
            // A message about the former text would mislead once the text has changed.
            setError(null);
          }}
        />
      </div>
      <Alert text={error} />
    </ConfirmDialog>
  );
}
