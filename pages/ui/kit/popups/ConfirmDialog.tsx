/*
 * Asks a question in a modal sheet and runs the answer. The confirm button submits the form around
 * the children, the form calls `onConfirm`, and while its promise is pending both buttons are off
 * and closing is ignored. It does not close itself after success: the owner has to stop rendering
 * it.
 */
import { type ReactNode, useId, useState } from 'react';
import { Button } from '../controls/Button';
import { Sheet } from './Sheet';
import styles from './Sheet.module.css';

interface ConfirmDialogProps {
  readonly title: string;
  readonly confirmLabel: string;
  readonly isDanger?: boolean;
  /** Something is still missing. */
  readonly isOff?: boolean;
  readonly children?: ReactNode;
  readonly onCancel: () => void;
  /** The button waits for as long as this runs. */
  readonly onConfirm: () => void | Promise<void>;
}

export function ConfirmDialog({
  title,
  confirmLabel,
  isDanger,
  isOff = false,
  children,
  onCancel,
  onConfirm,
}: ConfirmDialogProps) {
  const [isBusy, setIsBusy] = useState(false);
  // Ties the submit button to the form, since the sheet draws its actions outside the form
  // element.
  const form = useId();
  /** What has begun goes on, so nothing may look as if it were called off. */
  function cancel() {
    // Escape and a press beside the sheet arrive here too, not just the cancel button.
    if (!isBusy) onCancel();
  }
  async function confirm() {
    setIsBusy(true);
    try {
      await onConfirm();
    } finally {
      // Runs after a failure as well, so the question can be answered again.
      setIsBusy(false);
    }
  }
  return (
    <Sheet
      title={title}
      role="alertdialog"
      onClose={cancel}
      actions={
        <>
          <Button data-autofocus="" isOff={isBusy} onClick={cancel}>
            取消
          </Button>
          <Button
            kind={isDanger ? 'danger' : 'primary'}
            type="submit"
            form={form}
            isOff={isBusy || isOff}
          >
            {isBusy ? '请稍候…' : confirmLabel}
          </Button>
        </>
      }
    >
      <form
        id={form}
        noValidate
        className={styles.text}
        onSubmit={(event) => {
          event.preventDefault();
          void confirm();
        }}
      >
        {children}
      </form>
    </Sheet>
  );
}
