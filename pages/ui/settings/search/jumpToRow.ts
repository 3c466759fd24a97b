const LOOK_EVERY_MS = 50;
const MOST_LOOKS = 40;
/** A row that waits for its values gets this long before another one stands in for it. */
const LOOKS_FOR_TARGET = 10;
const FLASH_MS = 1500;

/** Brings a row into view and lights it for a moment, as soon as it is there. Returns its undo. */
export function jumpToRow(
  page: HTMLElement,
  { target, fallback }: { readonly target: string; readonly fallback?: string },
): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let row: HTMLElement | null = null;
  const find = (mark: string) =>
    page.querySelector<HTMLElement>(`[data-setting="${CSS.escape(mark)}"]`);

  function end() {
    clearTimeout(timer);
    row?.removeAttribute('data-flash');
  }
  function look(count: number) {
    row = find(target) ?? (fallback && count > LOOKS_FOR_TARGET ? find(fallback) : null);
    if (row) {
      row.scrollIntoView({ block: 'center' });
      // What led here is gone, and Tab goes on from the row. It keeps its turn where it has one.
      if (row.tabIndex < 0) row.tabIndex = -1;
      row.focus({ preventScroll: true });
      row.setAttribute('data-flash', '');
      timer = setTimeout(end, FLASH_MS);
    } else if (count < MOST_LOOKS) {
      timer = setTimeout(look, LOOK_EVERY_MS, count + 1);
    }
  }
  look(1);
  return end;
}
