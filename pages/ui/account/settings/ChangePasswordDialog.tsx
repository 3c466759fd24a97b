/*
 * Asks for a new password in a dialog and saves it through the account store. A password that
 * breaks the rules is refused here before any request, and a refusal by the store appears in the
 * same alert. On success the store's message goes to onChanged, and closing is left to the parent.
 */
import { useState } from 'react';
import { isValidPassword, wrongPasswordText } from '../../../../src/account/password';
import { ConfirmDialog } from '../../kit';
import { Alert } from '../Alert';
import type { AccountStore } from '../accountStore';
import { NewPasswordField } from '../NewPasswordField';

interface ChangePasswordDialogProps {
  readonly account: AccountStore;
  readonly onCancel: () => void;
  readonly onChanged: (message: string) => void;
}

export function ChangePasswordDialog(props: ChangePasswordDialogProps) {
  const { account, onCancel, onChanged } = props;
  const [password, setPassword] = useState('');
  const [error, setError] = useState<string | null>(null);

  async function change() {
    // Returns before the request, with a text that depends on what was typed.
    if (!isValidPassword(password)) return setError(wrongPasswordText(password));
    setError(null);
    // Failure is read from the result; the dialog stays open with the typed password, so it can be
    // corrected.
    const { ok, message } = await account.setPassword(password);
    if (ok) onChanged(message);
    else setError(message);
  }

  return (
    <ConfirmDialog
      title="修改密码"
      confirmLabel="保存新密码"
      onCancel={onCancel}
      onConfirm={change}
    >
      <NewPasswordField
        value={password}
        isWrong={error !== null}
        onChange={(typed) => {
          setPassword(typed);
          // The error concerned the former text, and clearing it also takes the field's wrong mark
          // away.
          setError(null);
        }}
      />
      <Alert text={error} />
    </ConfirmDialog>
  );
}
