/**
 * Tab goes on in this part of the page. The focus doesn't stay there: it would take away the keys that
 * scroll whatever was clicked.
 */
export function continueFrom(part: HTMLElement): void {
  part.tabIndex = -1;
  part.focus({ preventScroll: true });
  part.blur();
  part.removeAttribute('tabindex');
}

/**
 * The keys that scroll are for this part of the page, which has just come, until something is clicked.
 * Then they are for that. Returns what gives them back.
 */
export function takeScrollKeys(part: HTMLElement): () => void {
  const giveBack = () => {
    removeEventListener('mousedown', giveBack, true);
    part.blur();
    part.removeAttribute('tabindex');
  };
  if (document.activeElement === document.body) {
    part.tabIndex = -1;
    part.focus({ preventScroll: true });
    addEventListener('mousedown', giveBack, true);
  }
  return giveBack;
}
