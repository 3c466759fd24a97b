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
