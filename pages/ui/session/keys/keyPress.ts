import { isEditableTarget } from '../../kit';

/** A key press that a binding takes is not heard by the page's controls any more. */
export function consume(event: KeyboardEvent): void {
  event.preventDefault();
  event.stopPropagation();
}

export const isInField = (event: KeyboardEvent): boolean =>
  isEditableTarget(event.composedPath()[0] ?? event.target);

/** One key alone, and not for an input method. */
export const isPlainPress = (event: KeyboardEvent): boolean =>
  !event.ctrlKey && !event.metaKey && !event.altKey && !event.shiftKey && !event.isComposing;

/** Hears the keys that the learner presses in a window, before its controls. Returns its undo. */
export function listenToKeys(
  target: EventTarget,
  isActive: () => boolean,
  listener: (event: KeyboardEvent) => void,
): () => void {
  const hear = (event: Event) => {
    if (event.isTrusted && isActive()) listener(event as KeyboardEvent);
  };
  target.addEventListener('keydown', hear, true);
  return () => target.removeEventListener('keydown', hear, true);
}
