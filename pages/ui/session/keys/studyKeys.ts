import type { StudyAction } from '../host/commands';
import type { StudyKeyHandlers } from '../host/studyHost';
import { consume, isInField, isPlainPress, listenToKeys } from './keyPress';

const playerKeyMap: ReadonlyMap<string, StudyAction> = new Map([
  ['a', 'prev'],
  ['s', 'replay'],
  ['d', 'next'],
  ['q', 'repeat'],
  ['e', 'autoPause'],
  ['i', 'explain'],
  ['r', 'maskSecondary'],
  ['b', 'saveLine'],
  ['u', 'mode'],
  ['v', 'shadow'],
]);

/** The single keys of the study: flows, then a drill that is typed, then the one-key actions. */
export function bindStudyKeys(
  target: EventTarget,
  handlers: StudyKeyHandlers,
  isActive: () => boolean,
  /** Another layer waits for Escape. */
  escapeHeld: () => boolean = () => false,
): () => void {
  return listenToKeys(target, isActive, (event) => {
    const { key, repeat } = event;
    if (key === 'Escape' && (repeat || escapeHeld())) return;
    const isSingle = isPlainPress(event) && !repeat && !isInField(event);
    const isFlowKey = isSingle && (key === '[' || key === ']');
    if ((isFlowKey && handlers.flowStep(key)) || handlers.typing(event)) {
      consume(event);
      return;
    }
    const action = isSingle && handlers.enabled() && playerKeyMap.get(key.toLowerCase());
    if (!action) return;
    consume(event);
    handlers.action(action);
  });
}
