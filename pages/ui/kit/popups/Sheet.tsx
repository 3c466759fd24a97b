import { type ReactNode, useId, useLayoutEffect, useRef } from 'react';
import { IconButton } from '../controls/IconButton';
import { useEscape } from '../keys/useEscape';
import popups from './popups.module.css';
import styles from './Sheet.module.css';
import { fadeAway } from './topLayer';

interface SheetProps {
  readonly title: ReactNode;
  /** Its name, where the title alone says too little. */
  readonly label?: string;
  readonly onClose: () => void;
  /** The buttons at its end. Mark the safe one with `data-autofocus`. */
  readonly actions?: ReactNode;
  /** With a button for it at the top, where no button at the end closes. */
  readonly hasClose?: boolean;
  /** Stands before the title, like a button that leads back. */
  readonly lead?: ReactNode;
  /** Stand after the title. */
  readonly tools?: ReactNode;
  /** A press beside it does nothing: there is something in it that would be lost. */
  readonly isFirm?: boolean;
  /** `alertdialog` for a question that interrupts. */
  readonly role?: 'dialog' | 'alertdialog';
  readonly className?: string;
  readonly children: ReactNode;
}

/** A modal dialog, for as long as it is rendered. Escape and a press beside it close it. */
export function Sheet({
  title,
  label,
  onClose,
  actions,
  hasClose,
  lead,
  tools,
  isFirm,
  role = 'dialog',
  className = '',
  children,
}: SheetProps) {
  const sheet = useRef<HTMLDialogElement>(null);
  const titleId = useId();
  useLayoutEffect(() => {
    const dialog = sheet.current;
    dialog?.showModal();
    dialog?.querySelector<HTMLElement>('[data-autofocus]')?.focus();
    return () => {
      if (!dialog) return;
      fadeAway(dialog);
      // Gives the focus back to where it was.
      dialog.close();
    };
  }, []);
  useEscape(true, onClose);
  return (
    <dialog
      ref={sheet}
      role={role}
      aria-modal="true"
      aria-label={label}
      aria-labelledby={label === undefined ? titleId : undefined}
      className={`${popups.popup} ${popups.appearing} ${styles.sheet} ${className}`}
      // The Escape stack decides what closes.
      onCancel={(event) => event.preventDefault()}
      onPointerDown={(event) => {
        event.stopPropagation();
        if (!isFirm && event.target === sheet.current && isBeside(event, sheet.current)) onClose();
      }}
      onClick={(event) => event.stopPropagation()}
      onKeyDown={(event) => event.stopPropagation()}
    >
      <header className={styles.head}>
        {lead}
        <h2 id={titleId} className={styles.title}>
          {title}
        </h2>
        {tools}
        {hasClose && <IconButton label="关闭" title="关闭 Esc" icon="close" onClick={onClose} />}
      </header>
      {children}
      {actions && <div className={styles.actions}>{actions}</div>}
    </dialog>
  );
}

/** Presses on the dimmed page arrive at the dialog itself. */
function isBeside(
  { clientX, clientY }: { readonly clientX: number; readonly clientY: number },
  element: Element,
): boolean {
  const { left, right, top, bottom } = element.getBoundingClientRect();
  return clientX < left || clientX > right || clientY < top || clientY > bottom;
}
