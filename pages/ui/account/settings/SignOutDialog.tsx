/*
 * Asks before signing out and lets the user choose whether this computer's records go too. It
 * makes no request itself: the choice is handed to onConfirm, and the parent does the rest.
 */
import { useState } from 'react';
import { ERASED_AT_SIGN_OUT_AT_FIRST } from '../../../../src/settings/allDefaults';
import { ConfirmDialog } from '../../kit';
import styles from './AccountSection.module.css';

interface SignOutDialogProps {
  readonly onCancel: () => void;
  /** `wipe`: this machine forgets what it kept for the account. */
  readonly onConfirm: (wipe: boolean) => void | Promise<void>;
}

export function SignOutDialog({ onCancel, onConfirm }: SignOutDialogProps) {
  // Starts from the shared default and lasts as long as the dialog is mounted. Ticking it also
  // shows the warning about what cannot be recovered.
  const [wipe, setWipe] = useState<boolean>(ERASED_AT_SIGN_OUT_AT_FIRST);
  return (
    <ConfirmDialog
      title="退出登录？"
      confirmLabel="退出登录"
      onCancel={onCancel}
      onConfirm={() => onConfirm(wipe)}
    >
      <p>退出后这台电脑上不再显示你的数据，重新登录就回来</p>
      <label className={styles.check}>
        <input type="checkbox" checked={wipe} onChange={(event) => setWipe(event.target.checked)} />
        同时清掉这台电脑上我的记录
      </label>
      {wipe && <p>只在这台电脑上的句子原文、播放列表、本地文件夹记录会一起删掉，删了找不回来</p>}
    </ConfirmDialog>
  );
}
