import type { Bridge } from '../../../../src/bridge/channels';
import type { LensRect } from '../../../../src/bridge/channels/lens';
import { localizeDocument, localizeDom } from '../../../../src/i18n/dom';
import { watchScrolling } from '../../kit';

const FRAME = 'tessaline-lens';
const SIZE = 'width=800,height=600';
const PAGE_CSS = `
html, body { margin: 0; overflow: hidden; background: transparent; }
`;
/** The pointer may cross a gap between two parts of the lens. */
const RELEASE_MS = 100;

const SIZE_TOLERANCE_PX = 2;
const LONGEST_WAIT_MS = 400;

/** Settles when the window has the size of the display, or won't get it. */
async function whenSized(child: Window, { width, height }: LensRect): Promise<void> {
  const end = performance.now() + LONGEST_WAIT_MS;
  const isSized = () =>
    Math.abs(child.innerWidth - width) <= SIZE_TOLERANCE_PX &&
    Math.abs(child.innerHeight - height) <= SIZE_TOLERANCE_PX;
  while (!isSized() && performance.now() < end) {
    await new Promise((resolve) => {
      // A window that nobody can see draws no frames.
      child.requestAnimationFrame(resolve);
      child.setTimeout(resolve, 50);
    });
  }
}

/** Lies over a whole display, and lets the mouse through wherever it shows nothing. */
export interface LensWindow {
  readonly window: Window;
  readonly document: Document;
  /** Shows it over a display. With `capture` it takes the mouse everywhere. */
  present(area: LensRect, capture: boolean): Promise<void>;
  /** Since it was shown, the learner has pressed something in it. */
  isTouched(): boolean;
  /** A shadow root of its own on top of all others, in the language of the interface. */
  addRoot(name: string): ShadowRoot;
}

export function openLensWindow(
  lens: Pick<Bridge['lens'], 'present' | 'hover' | 'focus'>,
  /** It has the mouse everywhere then. */
  isSnipping: () => boolean,
  onClose: () => void,
): LensWindow | null {
  const child = window.open('about:blank', FRAME, SIZE);
  if (!child) return null;
  const { document } = child;
  document.title = '澄汐体';
  const style = document.createElement('style');
  style.textContent = PAGE_CSS;
  document.head.append(style);
  const undo = [localizeDocument(document)];

  const close = () => child.close();
  window.addEventListener('beforeunload', close);
  child.addEventListener('pagehide', () => {
    window.removeEventListener('beforeunload', close);
    for (const each of undo) each();
    onClose();
  });

  let isTouched = false;
  let hasMouse = false;
  let release: number | undefined;
  const setMouse = (isOn: boolean) => {
    if (isOn !== hasMouse) lens.hover(isOn);
    hasMouse = isOn;
  };
  const hear = <Name extends keyof WindowEventMap>(
    name: Name,
    listener: (event: WindowEventMap[Name]) => void,
  ) => child.addEventListener(name, listener, { capture: true });
  hear('pointerdown', () => {
    if (isSnipping()) return;
    isTouched = true;
    lens.focus();
  });
  hear('mousemove', ({ buttons, target }) => {
    if (isSnipping()) return;
    const isOverPart = target !== document.documentElement && target !== document.body;
    child.clearTimeout(release);
    if (buttons !== 0 || isOverPart) setMouse(true);
    else release = child.setTimeout(setMouse, RELEASE_MS, false);
  });

  return {
    window: child,
    document,
    present(area, capture) {
      lens.present(capture);
      child.clearTimeout(release);
      hasMouse = capture;
      isTouched = false;
      return whenSized(child, area);
    },
    isTouched: () => isTouched,
    addRoot(name) {
      const host = document.createElement(name);
      host.style.cssText = 'position: fixed; inset: 0 auto auto 0; z-index: 2147483647;';
      document.body.append(host);
      const root = host.attachShadow({ mode: 'closed' });
      undo.push(localizeDom(root), watchScrolling(root));
      return root;
    },
  };
}
