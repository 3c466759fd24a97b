import { isModalOpen } from './escapeStack';

const KEYS: ReadonlySet<string> = new Set([
  'PageUp',
  'PageDown',
  'Home',
  'End',
  'ArrowUp',
  'ArrowDown',
  ' ',
]);

const canScroll = (part: EventTarget): boolean =>
  part instanceof HTMLElement &&
  part.scrollHeight > part.clientHeight &&
  /auto|scroll/.test(getComputedStyle(part).overflowY);

/** Whether what has the focus does something else with the key. */
function isTaken(key: string): boolean {
  const { activeElement: focused, body } = document;
  if (!focused || focused === body) return false;
  // A button knows arrows and space, but not these.
  const isPressed = focused instanceof HTMLButtonElement && key.startsWith('Page');
  if (!isPressed) return true;
  for (let part = focused.parentElement; part; part = part.parentElement) {
    if (canScroll(part)) return true;
  }
  return false;
}

/**
 * The keys that scroll are for this part of the page from the start, and after any press but on
 * something else that scrolls: browsers only know what was clicked. Returns its undo.
 */
export function takeScrollKeys(part: HTMLElement): () => void {
  let isForOther = false;
  const press = (event: Event) => {
    const path = event.composedPath();
    isForOther = !path.includes(part) && path.some(canScroll);
    // Many buttons take no focus, and while it is here the keys are, too.
    part.blur();
  };
  const scroll = (event: KeyboardEvent) => {
    const { key, ctrlKey, metaKey, altKey } = event;
    if (!KEYS.has(key) || ctrlKey || metaKey || altKey) return;
    if (isForOther || event.defaultPrevented || isModalOpen()) return;
    if (document.activeElement !== part && isTaken(key)) return;
    part.focus({ preventScroll: true });
    if (key !== 'Home' && key !== 'End') return;
    // Rows that get their height on the way would stop a glide.
    event.preventDefault();
    part.scrollTop = key === 'Home' ? 0 : part.scrollHeight;
  };
  part.tabIndex = -1;
  addEventListener('mousedown', press, true);
  addEventListener('keydown', scroll);
  return () => {
    removeEventListener('mousedown', press, true);
    removeEventListener('keydown', scroll);
  };
}
