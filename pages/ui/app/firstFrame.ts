import { onUiLangChange } from '../../../src/i18n';
import { sidebarFrame } from '../sidebar';

/** index.html shows it until the window is drawn, which takes several times as long. */
const STORED_KEY = 'wq-frame';
/** What the styles go by, beside the colours and the font. */
const MARKS = ['lang', 'data-os', 'data-corner'];
/** Of the root's own styles no other: the next start may be another person's, who wants none of them. */
const FONT = '--wq-font-ui';

function keepFrame() {
  const frame = sidebarFrame(document);
  if (!frame) return localStorage.removeItem(STORED_KEY);
  const root = document.documentElement;
  const font = root.style.getPropertyValue(FONT);
  const marks = [
    ...MARKS.map((name) => [name, root.getAttribute(name)]),
    ['style', font && `${FONT}: ${font}`],
  ].filter(([, value]) => value);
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
