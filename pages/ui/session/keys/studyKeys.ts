import { latinKeyOf } from '../../../../src/platform/latinKeyOf';
import type { StudyAction } from '../screens/commands';
import type { StudyKeyHandlers } from '../screens/studyHost';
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

/** Many keyboards write brackets with AltGr or Option, which count as Ctrl and Alt. */
const writesText = ({ altKey, ctrlKey, metaKey, isComposing }: KeyboardEvent) =>
  !metaKey && !isComposing && (altKey || !ctrlKey);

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
    const isFree = !repeat && !isInField(event);
    const isFlowKey = isFree && (key === '[' || key === ']') && writesText(event);
    if ((isFlowKey && handlers.flowStep(key)) || handlers.typing(event)) {
      consume(event);
      return;
    }
    const isSingle = isFree && isPlainPress(event);
    const action = isSingle && handlers.enabled() && playerKeyMap.get(latinKeyOf(event));
    if (!action) return;
    consume(event);
    handlers.action(action);
  });
}
