interface DragHandlers {
  onStart(): void;
  /** Pixels from where the element was pressed. */
  onMove(dx: number, dy: number): void;
  onEnd(): void;
}

/** Lets an element be dragged by the main button, as far as its window reaches. */
export function attachDrag(element: HTMLElement, { onStart, onMove, onEnd }: DragHandlers): void {
  element.addEventListener('pointerdown', (press) => {
    const window = element.ownerDocument.defaultView;
    if (press.button !== 0 || !window) return;
    press.preventDefault();
    press.stopPropagation();
    const over = new AbortController();
    const { signal } = over;
    const end = () => {
      over.abort();
      onEnd();
    };
    onStart();
    window.addEventListener(
      'pointermove',
      ({ clientX, clientY }) => onMove(clientX - press.clientX, clientY - press.clientY),
      { signal },
    );
    window.addEventListener('pointerup', end, { signal });
    window.addEventListener('pointercancel', end, { signal });
  });
}
