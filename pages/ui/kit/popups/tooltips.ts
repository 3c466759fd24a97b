/*
 * Follows the pointer over the window and shows one shared tip for the element under it. `point`
 * takes the element's title and starts a timer, `show` fills and places the tip, and `drop` ends
 * it and gives the title back. At most one target is held at a time, and its observer picks up
 * titles that change meanwhile.
 */
import { findViewPlace } from './overHostViews';
import { placeTooltip } from './placePopup';
import { sizeOfWindow, windowOf } from './topLayer';

const TARGETS = 'button, [role="button"], a, [role^="menuitem"]';
const DELAY_MS = 300;

interface Target {
  readonly element: Element;
  title: string;
  readonly timer: ReturnType<typeof setTimeout>;
  readonly observer: MutationObserver;
}

/**
 * Shows the titles of buttons, links and menu items in `tip`, a `popover="manual"` element, in
 * place of the system's own tooltips. Returns its undo.
 */
export function createTooltips(tip: HTMLElement): () => void {
  const view = windowOf(tip);
  let target: Target | undefined;

  function show({ element, title }: Target) {
    if (!element.isConnected) return;
    tip.textContent = title;
    // Shown before it is measured, because a closed popover has no size.
    tip.showPopover();
    const { offsetWidth: width, offsetHeight: height } = tip;
    const box = element.getBoundingClientRect();
    const hidden = findViewPlace(tip.ownerDocument)?.getBoundingClientRect();
    const { left, top } = placeTooltip(box, { width, height }, sizeOfWindow(view), hidden);
    tip.style.left = `${left}px`;
    tip.style.top = `${top}px`;
  }

  function drop() {
    if (!target) return;
    const { element, title, timer, observer } = target;
    target = undefined;
    clearTimeout(timer);
    observer.disconnect();
    // A title that its owner has removed or replaced meanwhile is left as it is.
    if (element.getAttribute('title') === '') element.setAttribute('title', title);
    tip.hidePopover();
  }

  /** Leaves the title empty: the system shows none, and an owner who removes it is still heard. */
  function takeTitle(element: Element): string {
    const title = element.getAttribute('title') ?? '';
    element.setAttribute('title', '');
    return title;
  }

  function point({ target: pointed }: Event) {
    const element = (pointed as Partial<Element> | null)?.closest?.(TARGETS) ?? undefined;
    // Moving between the icon and the text of one button must not restart the delay.
    if (element && element === target?.element) return;
    drop();
    if (!element?.getAttribute('title')) return;
    const found: Target = {
      element,
      title: takeTitle(element),
      timer: setTimeout(() => show(found), DELAY_MS),
      observer: new MutationObserver(() => {
        if (!element.hasAttribute('title')) drop();
        // Taking a title changes the attribute again, which calls this observer once more; that
        // second call ends here.
        if (!element.getAttribute('title')) return;
        found.title = takeTitle(element);
        // Before the delay is over nothing is redrawn: the timer will show the new title.
        if (tip.matches(':popover-open')) show(found);
      }),
    };
    found.observer.observe(element, { attributes: true, attributeFilter: ['title'] });
    target = found;
  }

  const stop = new AbortController();
  // Scroll events of inner elements do not bubble, so only capturing brings them to the window.
  const passive = { capture: true, passive: true, signal: stop.signal };
  view.addEventListener('pointerover', point, passive);
  view.addEventListener('pointerdown', drop, passive);
  view.addEventListener('scroll', drop, passive);
  view.addEventListener('blur', drop, { signal: stop.signal });
  tip.ownerDocument.documentElement.addEventListener('pointerleave', drop, {
    signal: stop.signal,
  });
  return () => {
    stop.abort();
    // Gives back a title that is still held and closes the tip.
    drop();
  };
}
