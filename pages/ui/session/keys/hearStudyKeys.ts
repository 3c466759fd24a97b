import { FLOW_KEYS, studyActionOf } from '../../../../src/keys/appKeys';
import type { StudyKeyHandlers } from '../screens/studyHost';
import { consume, isInField, isPlainPress, listenToKeys } from './keyPress';

const FLOW_KEY_LIST = Object.values(FLOW_KEYS);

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
    const flowKey = isFree && writesText(event) && FLOW_KEY_LIST.find((each) => each === key);
    if ((flowKey && handlers.flowStep(flowKey)) || handlers.typing(event)) {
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
