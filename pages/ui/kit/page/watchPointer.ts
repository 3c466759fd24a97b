/** The pointer may only cross a gap between two buttons. */
const RELEASE_MS = 100;

/**
 * For a window that is seen through: tells whether the pointer is over something of it, or over
 * what lies below. A drag goes on wherever the pointer is. Returns its undo.
 */
export function watchPointer(page: Document, tell: (isOver: boolean) => void): () => void {
  let isOver = false;
  let release: ReturnType<typeof setTimeout> | undefined;
  function hover(on: boolean) {
    if (on === isOver) return;
    isOver = on;
    clearTimeout(release);
    if (on) tell(true);
    else release = setTimeout(tell, RELEASE_MS, false);
  }
  // All that takes the pointer at all is part of the content.
  const isBare = (target: EventTarget | null) =>
    target === null || target === page || target === page.documentElement || target === page.body;
  const follow = ({ target, buttons }: PointerEvent) =>
    hover(!isBare(target) || (isOver && buttons !== 0));
  const leave = ({ buttons }: PointerEvent) => buttons === 0 && hover(false);

  page.addEventListener('pointermove', follow);
  page.addEventListener('pointerup', follow);
  page.documentElement.addEventListener('pointerleave', leave);
  return () => {
    page.removeEventListener('pointermove', follow);
    page.removeEventListener('pointerup', follow);
    page.documentElement.removeEventListener('pointerleave', leave);
    clearTimeout(release);
    if (isOver) tell(false);
  };
}
