import { type ReactNode, useState } from 'react';
import { Button } from '../controls/Button';
import styles from './popups.module.css';
import { Sheet } from './Sheet';

interface ConfirmDialogProps {
  readonly title: string;
  readonly confirmLabel: string;
  readonly isDanger?: boolean;
  readonly children?: ReactNode;
  readonly onCancel: () => void;
  /** The button waits for as long as this runs. */
  readonly onConfirm: () => void | Promise<void>;
}

export function ConfirmDialog({
  title,
  confirmLabel,
  isDanger,
  children,
  onCancel,
  onConfirm,
}: ConfirmDialogProps) {
  const [isBusy, setIsBusy] = useState(false);
  async function confirm() {
    setIsBusy(true);
    try {
      await onConfirm();
    } finally {
      setIsBusy(false);
    }
  }
  return (
    <Sheet
      title={title}
      role="alertdialog"
      onClose={onCancel}
      actions={
        <>
          <Button data-autofocus="" onClick={onCancel}>
            取消
          </Button>
          <Button kind={isDanger ? 'danger' : 'primary'} disabled={isBusy} onClick={confirm}>
            {isBusy ? '请稍候…' : confirmLabel}
          </Button>
        </>
      }
    >
      {children && <div className={styles.sheetText}>{children}</div>}
    </Sheet>
  );
}
