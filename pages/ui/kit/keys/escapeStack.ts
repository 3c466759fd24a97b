// Dialogs, menus and full-screen views share this stack: Escape closes the newest one only.

/** Always holds its owner's newest handler. */
export interface EscapeHolder {
  current: () => void;
}

const holders: EscapeHolder[] = [];

export const escapeStackActive = (): boolean => holders.length > 0;

/** Child windows add this to their own window, in the capture phase. */
export function escapeKeyHandler(event: KeyboardEvent): void {
  const top = holders.at(-1);
  if (event.key !== 'Escape' || !top) return;
  // This press cancels what the input method offers (229 is its key code), not the dialog.
  if (event.isComposing || event.keyCode === 229) return;
  // An open list of options closes by itself.
  if ((event.target as Partial<Element> | null)?.nodeName === 'OPTION') return;
  event.preventDefault();
  event.stopImmediatePropagation();
  top.current();
}

/** Puts a holder on top of the stack. Returns its undo. */
export function armEscape(holder: EscapeHolder): () => void {
  if (holders.length === 0) window.addEventListener('keydown', escapeKeyHandler, true);
  holders.push(holder);
  return () => {
    const index = holders.indexOf(holder);
    if (index < 0) return;
    holders.splice(index, 1);
    if (holders.length === 0) window.removeEventListener('keydown', escapeKeyHandler, true);
  };
}

/**
 * Key handlers outside dialogs do nothing meanwhile, nor while something takes whatever is pressed.
 * Child windows do not count.
 */
export const isModalOpen = (): boolean =>
  document.querySelector('[aria-modal="true"], [data-takes-keys]') !== null;
