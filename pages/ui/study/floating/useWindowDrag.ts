import { type PointerEvent, useEffect, useRef } from 'react';

/** `move` brings the way since the last call in screen pixels; after `end` nothing follows. */
export type OnWindowDrag = (dx: number, dy: number, phase: 'move' | 'end') => void;

const PRESSABLE = 'button, a, input, textarea, select, [role="button"], [role="dialog"]';

/** Presses there are meant for what they hit. A child window has an `Element` of its own. */
const isPressable = ({ target }: Pick<Event, 'target'>) =>
  (target as Element).closest(PRESSABLE) !== null;

/** Moves the window of the line by what is held of it. The window reports at most once a frame. */
export function useWindowDrag(onDrag: OnWindowDrag, onReset: () => void) {
  const last = useRef<{ readonly x: number; readonly y: number } | null>(null);
  const way = useRef({ x: 0, y: 0 });
  const frame = useRef(0);
  useEffect(() => () => cancelAnimationFrame(frame.current), []);

  function report() {
    frame.current = 0;
    const { x, y } = way.current;
    way.current = { x: 0, y: 0 };
    if (x !== 0 || y !== 0) onDrag(x, y, 'move');
  }
  function end() {
    if (!last.current) return;
    last.current = null;
    cancelAnimationFrame(frame.current);
    report();
    onDrag(0, 0, 'end');
  }
  const handle = {
    onPointerDown(event: PointerEvent<HTMLElement>) {
      if (event.button !== 0) return;
      event.currentTarget.setPointerCapture(event.pointerId);
      last.current = { x: event.screenX, y: event.screenY };
    },
    onPointerMove({ screenX: x, screenY: y }: PointerEvent) {
      if (!last.current) return;
      way.current = {
        x: way.current.x + x - last.current.x,
        y: way.current.y + y - last.current.y,
      };
      last.current = { x, y };
      frame.current ||= requestAnimationFrame(report);
    },
    onPointerUp: end,
    onPointerCancel: end,
    onDoubleClick: onReset,
  };
  return {
    handle,
    /** The line itself can be held, too, beside its words. */
    ground: {
      ...handle,
      onPointerDown: (event: PointerEvent<HTMLElement>) =>
        !isPressable(event) && handle.onPointerDown(event),
      onDoubleClick: (event: { readonly target: EventTarget }) => !isPressable(event) && onReset(),
    },
  };
}
