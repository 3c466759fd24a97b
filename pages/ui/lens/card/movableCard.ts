/*
 * Sizes and places a card in its window. `update` limits the card first, measures it, and then
 * either places it by its anchor or, once it was moved, only keeps it inside the window. Dragging
 * the handle or the grip changes the same `isMoved` and `size` that `update` reads.
 */
import { viewportSize } from '../viewportSize';
import { attachDrag } from './attachDrag';
import { type CardSize, LEAST_SIZE, limitCard } from './cardSize';
import { type Anchor, keptInside, placeCard } from './placeCard';

/** Where a card stands and how large it is: beside its text, until the learner drags it. */
export function createMovableCard(deps: {
  readonly card: HTMLElement;
  /** The part that scrolls. */
  readonly body: HTMLElement;
  readonly handle: HTMLElement;
  readonly grip: HTMLElement;
  /** Null for the automatic size. */
  onResize(size: CardSize | null): void;
}) {
  const { card, body, handle, grip } = deps;
  const { ownerDocument: document } = card;
  const viewport = () => viewportSize(document, document.defaultView as Window);
  let anchor: Anchor = { left: 0, top: 0, bottom: 0 };
  let size: CardSize | null = null;
  let isMoved = false;

  const moveTo = (left: number, top: number) => {
    const place = keptInside({ left, top }, card.getBoundingClientRect(), viewport());
    card.style.left = `${place.left}px`;
    card.style.top = `${place.top}px`;
  };

  /** After every change of what the card holds. */
  function update() {
    if (card.hidden) return;
    limitCard(card, body, size, viewport());
    const { left, top, width, height } = card.getBoundingClientRect();
    if (isMoved) return moveTo(left, top);
    const place = placeCard(anchor, { width, height }, viewport());
    // Has to be set before `moveTo`, which measures the card again and would otherwise fit the old
    // height into the window.
    if (place.maxHeight !== undefined) card.style.maxHeight = `${place.maxHeight}px`;
    moveTo(place.left, place.top);
  }

  // The card's box at the press. Moves are counted from the press too, so they are added to this
  // and not to the last position.
  let start = new DOMRect();
  const follow = (onMove: (dx: number, dy: number) => void, onEnd = () => {}) => ({
    onStart() {
      start = card.getBoundingClientRect();
      card.dataset.dragged = '';
    },
    onMove(dx: number, dy: number) {
      if (!card.hidden) onMove(dx, dy);
    },
    onEnd() {
      delete card.dataset.dragged;
      if (!card.hidden) onEnd();
    },
  });
  attachDrag(
    handle,
    follow((dx, dy) => {
      // Set by a move, not by the press, so that a mere click on the handle leaves the card with
      // its text.
      isMoved = true;
      moveTo(start.left + dx, start.top + dy);
    }),
  );
  // Null until the grip really moves; a click on it keeps the size and reports nothing.
  let wanted: CardSize | null = null;
  attachDrag(
    grip,
    follow(
      (dx, dy) => {
        // From a width of 480, a drag of -150 would give 330 and is held at 390.
        wanted = {
          width: Math.round(Math.max(LEAST_SIZE.width, start.width + dx)),
          height: Math.round(Math.max(LEAST_SIZE.height, start.height + dy)),
        };
        limitCard(card, body, wanted, viewport());
      },
      () => {
        if (!wanted) return;
        size = wanted;
        wanted = null;
        deps.onResize(size);
      },
    ),
  );
  grip.addEventListener('dblclick', () => {
    size = null;
    limitCard(card, body, size, viewport());
    deps.onResize(null);
  });

  return {
    update,
    showAt(next: Anchor) {
      anchor = next;
      // New text brings the card back to its anchor, even after a drag or `stay`.
      isMoved = false;
      update();
    },
    /** From now on the card stays where it is. */
    stay() {
      isMoved = true;
    },
    // Does not call `onResize`, which is kept for what is done at the grip.
    setSize(next: CardSize | null) {
      size = next;
      update();
    },
  };
}
