import { onUiLangChange } from '../../../src/i18n';
import { sidebarFrame } from '../sidebar';

/** index.html shows it until the window is drawn, which takes several times as long. */
const STORED_KEY = 'wq-frame';
/** What the styles go by, beside the colours. */
const MARKS = ['lang', 'style', 'data-os', 'data-corner'];

function keepFrame() {
  const frame = sidebarFrame(document);
  if (!frame) return localStorage.removeItem(STORED_KEY);
  const root = document.documentElement;
  const marks = MARKS.map((name) => [name, root.getAttribute(name)]).filter(([, value]) => value);
  // Other styles would know none of its classes.
  const styles = document.querySelector('link[rel="stylesheet"]')?.getAttribute('href');
  localStorage.setItem(STORED_KEY, JSON.stringify({ styles, marks, html: frame.outerHTML }));
}

/**
 * The window is drawn: what stood there meanwhile goes, and the next start gets a new one. Whoever has
 * to sign in first sees none. Returns its undo.
 */
export function passFirstFrame(isOpen: boolean): (() => void) | undefined {
  document.getElementById('frame')?.remove();
  if (!isOpen) {
    localStorage.removeItem(STORED_KEY);
    return undefined;
  }
  // Its texts come in the learner's language a moment later.
  let idle = requestIdleCallback(keepFrame);
  const stop = onUiLangChange(() => {
    cancelIdleCallback(idle);
    idle = requestIdleCallback(keepFrame);
  });
  return () => {
    cancelIdleCallback(idle);
    stop();
  };
}
