/** What can stand at the upper edge of the window. */
const CANDIDATES = 'header';
const MARK = 'wco-edge';
/** Pixels. Whatever is higher has its contents below the buttons. */
const HIGHEST = 64;

/** Whether a bar lies under the buttons that Windows draws over the window's upper right corner. */
export const isUnderWindowControls = (
  { height, top, right }: Pick<DOMRect, 'height' | 'top' | 'right'>,
  windowWidth: number,
): boolean => height > 0 && height <= HIGHEST && top <= 1 && right >= windowWidth - 1;

/** Keeps the mark on the bars whose contents have to give way to the buttons. Returns its undo. */
export function markTitlebarOverlap(page: Document): () => void {
  const window = page.defaultView;
  if (!window) return () => {};
  let pending = 0;
  function mark() {
    pending = 0;
    const bars = [...page.querySelectorAll(CANDIDATES)];
    // All are measured before the first one changes.
    const under = bars.map((bar) =>
      isUnderWindowControls(bar.getBoundingClientRect(), window?.innerWidth ?? 0),
    );
    bars.forEach((bar, index) => {
      bar.classList.toggle(MARK, under[index]);
    });
  }
  const markSoon = () => {
    pending ||= window.requestAnimationFrame(mark);
  };
  const observer = new MutationObserver(markSoon);
  observer.observe(page.body, {
    subtree: true,
    childList: true,
    attributeFilter: ['class', 'style'],
  });
  window.addEventListener('resize', markSoon);
  mark();
  return () => {
    observer.disconnect();
    window.removeEventListener('resize', markSoon);
    window.cancelAnimationFrame(pending);
  };
}
