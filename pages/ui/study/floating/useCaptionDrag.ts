/*
 * Keeps the caption under the pointer during a drag and stores its place when the pointer is
 * released. Until then the place lives in local state and wins over the stored one, so a cancelled
 * drag falls back to where the caption was.
 */
import { type PointerEvent, type RefObject, useRef, useState } from 'react';
import { DEFAULT_FLOAT } from '../../../../src/settings/allDefaults';
import type { Observable } from '../../../../src/state/observable';
import { useObservable } from '../../kit';
import { type FloatSettings, type StagePoint, withinStage } from '../../stores/appearance';

/** How the floating subtitles look and where they are. */
export interface CaptionLook extends Observable<FloatSettings> {
  set(change: Partial<FloatSettings>): void;
}

/** The caption's place, and what moves it there: a double click brings it back. */
export function useCaptionDrag(layer: RefObject<HTMLElement | null>, look: CaptionLook) {
  const stored = useObservable(look, ({ stagePos }) => stagePos) ?? DEFAULT_FLOAT.stagePos;
  const [dragged, setDragged] = useState<StagePoint | null>(null);
  /** How far the pointer is from the middle of the caption's foot, in pixels. */
  const grip = useRef<{ readonly x: number; readonly y: number } | null>(null);

  // Gives the caption's foot as shares of the layer, `x` from the left and `y` up from the bottom.
  // In a layer of 1000 by 500 at the origin, a press 20 right of the foot's middle and 20 above it
  // gives a grip of 20 and −20. With the pointer at 620, 380 the place is 0.6 and 0.2, before
  // `withinStage`.
  function placeAt({ clientX, clientY }: PointerEvent): StagePoint | null {
    const box = layer.current?.getBoundingClientRect();
    if (!grip.current || !box) return null;
    return withinStage({
      x: (clientX - grip.current.x - box.left) / box.width,
      y: (box.bottom - clientY + grip.current.y) / box.height,
    });
  }
  function end() {
    grip.current = null;
    setDragged(null);
  }

  return {
    place: dragged ?? stored,
    handle: {
      onPointerDown(event: PointerEvent<HTMLElement>) {
        const caption = layer.current?.firstElementChild?.getBoundingClientRect();
        if (event.button !== 0 || !caption) return;
        event.currentTarget.setPointerCapture(event.pointerId);
        const { left, width, bottom } = caption;
        grip.current = { x: event.clientX - left - width / 2, y: event.clientY - bottom };
      },
      // Without a grip `placeAt` returns null, so a pointer that merely passes over moves nothing.
      onPointerMove: (event: PointerEvent) => setDragged(placeAt(event)),
      onPointerUp() {
        // A press without movement leaves `dragged` null and stores nothing.
        if (dragged) look.set({ stagePos: dragged });
        end();
      },
      onPointerCancel: end,
      // With no stored place, the default applies again.
      onDoubleClick: () => look.set({ stagePos: undefined }),
    },
  };
}
