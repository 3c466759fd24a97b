/** Set on whatever scrolls, for as long as its scroll bar shows. */
const SCROLLING = 'wq-scrolling';
const SHOWN_MS = 800;

/** Marks what scrolls below `root`, also in a window or shadow root of its own. Returns its undo. */
export function watchScrolling(root: Node): () => void {
  const timers = new Map<Element, ReturnType<typeof setTimeout>>();

  function hide(element: Element) {
    element.classList.remove(SCROLLING);
    timers.delete(element);
  }

  function show({ target }: Event) {
    // A page scrolls by its document.
    const { scrollingElement } = target as Partial<Document>;
    const element = scrollingElement ?? (target as Partial<Element>);
    if (!element.classList) return;
    const scrolling = element as Element;
    scrolling.classList.add(SCROLLING);
    clearTimeout(timers.get(scrolling));
    timers.set(
      scrolling,
      setTimeout(() => hide(scrolling), SHOWN_MS),
    );
  }

  root.addEventListener('scroll', show, { capture: true, passive: true });
  return () => {
    root.removeEventListener('scroll', show, { capture: true });
    for (const [element, timer] of timers) {
      clearTimeout(timer);
      hide(element);
    }
  };
}
