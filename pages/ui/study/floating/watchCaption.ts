import type { PageBox } from '../../../../src/bridge/channels/global';
import type { GlobalWindowHost } from './GlobalWindow';

/** Above and below the caption, in pixels. */
const ROOM = 18;
/** Between a popup and what is below it, and between a popover and the window's edge. */
const GAP = 8;
/** A smaller ground would only be a speck. */
const LEAST_SIDE = 8;

const isShown = (element: Element) =>
  element.matches(':is(:hover, :has(:focus-visible), [data-paused]) > *') ||
  getComputedStyle(element).opacity !== '0';

function boxOf(element: Element): PageBox {
  const { x, y, width, height } = element.getBoundingClientRect();
  return { x, y, width, height };
}

/**
 * How far the open word card and popovers stand out above the caption. Popovers have only the room
 * that the window leaves them, so they are asked how much they want.
 */
function overhang(caption: Element): number {
  const popups = [...caption.querySelectorAll<HTMLElement>('[role="dialog"]')];
  return Math.max(
    0,
    ...popups.map(({ popover, offsetHeight, scrollHeight }) =>
      popover === null ? offsetHeight + GAP : scrollHeight + 2 * GAP,
    ),
  );
}

/**
 * Tells how high the window must be for the caption and all that is open over it, and which parts
 * need a ground behind them. Returns its undo.
 */
export function watchCaption(
  ground: HTMLElement,
  { size, backdrops }: Pick<GlobalWindowHost, 'size' | 'backdrops'>,
): () => void {
  const view = ground.ownerDocument.defaultView ?? window;
  const caption = ground.firstElementChild ?? ground;
  const [tools, box] = caption.children;
  let toldHeight = 0;
  let toldGround = '';
  let frame = 0;

  function tell() {
    frame = 0;
    const { height } = caption.getBoundingClientRect();
    const wanted = Math.max(1, Math.ceil(height + overhang(caption) + ROOM));
    if (wanted !== toldHeight) {
      toldHeight = wanted;
      size(wanted);
    }
    const parts = [
      ...(tools && isShown(tools) ? [boxOf(tools)] : []),
      ...(box && (box as HTMLElement).dataset.bg !== 'none' ? [boxOf(box)] : []),
    ].filter((part) => part.width > LEAST_SIDE && part.height > LEAST_SIDE);
    const { tint = 'transparent' } = ground.dataset;
    const now = JSON.stringify([parts, tint]);
    if (now === toldGround) return;
    toldGround = now;
    backdrops(parts, tint);
  }
  const follow = () => {
    frame ||= view.requestAnimationFrame(tell);
  };

  const sizes = new view.ResizeObserver(follow);
  const watchPopups = () => {
    sizes.disconnect();
    for (const each of [caption, ...caption.children]) sizes.observe(each);
    for (const each of caption.querySelectorAll('[role="dialog"]')) sizes.observe(each);
    follow();
  };
  const tree = new MutationObserver(watchPopups);
  tree.observe(ground, {
    subtree: true,
    childList: true,
    attributeFilter: ['data-bg', 'data-tint'],
  });
  const events = ['transitionrun', 'transitionend', 'transitioncancel'] as const;
  for (const event of events) tools?.addEventListener(event, follow);
  view.addEventListener('resize', follow);
  watchPopups();
  return () => {
    view.cancelAnimationFrame(frame);
    sizes.disconnect();
    tree.disconnect();
    for (const event of events) tools?.removeEventListener(event, follow);
    view.removeEventListener('resize', follow);
    backdrops([], 'transparent');
  };
}
