import { studyActionOf } from '../../../../src/keys/appKeys';
import type { StudyKeyHandlers } from '../screens/studyHost';
import { consume, isInField, isPlainPress, listenToKeys } from './keyPress';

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
    const action = isSingle && handlers.enabled() && studyActionOf(event);
    if (!action) return;
    consume(event);
    handlers.action(action);
  });
}
