// Size and place of one window. The host's wishes are answered at once; Chromium follows.
import { setTimeout as delay } from 'node:timers/promises';
import type { Point, Rectangle, Size } from 'electron';
import { hasDisplay } from './options';
import type { PageTarget } from './webContents';

type WindowState = 'normal' | 'minimized' | 'maximized' | 'fullscreen';

interface Attached {
  readonly session: PageTarget['session'];
  readonly windowId: number;
}

const RESTORE_STEPS = 20;
const RESTORE_STEP_MS = 50;

export interface WindowPlace {
  bounds(): Rectangle;
  /** Without the title bar. */
  contentBounds(): Rectangle;
  setBounds(bounds: Partial<Rectangle>): void;
  state(): WindowState;
  setState(state: WindowState): void;
  /** Connects the place with a window of the browser. */
  attach(page: PageTarget): Promise<void>;
  /** The user may have moved or resized the window. */
  refresh(): Promise<void>;
}

export function createWindowPlace(
  start: Size & Partial<Point>,
  minimum: { readonly width: number; readonly height: number },
  onChange: (what: 'resize' | 'move') => void,
): WindowPlace {
  const { x = 0, y = 0, width, height } = start;
  let bounds: Rectangle = { x, y, width, height };
  /** Until the host wants a place, the desktop chooses it. */
  let isPlaced = start.x !== undefined;
  let state: WindowState = 'normal';
  let window: Attached | undefined;
  /** Height of the title bar; without a display, of a tab strip that nobody sees. */
  let bar = 0;

  const isNormal = async ({ session, windowId }: Attached) => {
    const { bounds: real } = await session.send('Browser.getWindowBounds', { windowId });
    return real.windowState === 'normal';
  };

  const follow = async (attached: Attached) => {
    const { session, windowId } = attached;
    await session.send('Browser.setWindowBounds', { windowId, bounds: { windowState: state } });
    // Only a normal window has a place, and the desktop takes a moment to bring it back.
    for (let wait = 0; state === 'normal' && !(await isNormal(attached)); wait++) {
      if (wait === RESTORE_STEPS) return;
      await delay(RESTORE_STEP_MS);
    }
    if (state !== 'normal') return;
    const place = {
      width: bounds.width,
      height: bounds.height + (hasDisplay() ? 0 : bar),
      ...(isPlaced ? { left: bounds.x, top: bounds.y } : {}),
    };
    await session.send('Browser.setWindowBounds', { windowId, bounds: place });
  };

  let last = Promise.resolve();
  const apply = () => {
    if (!window) return;
    const attached = window;
    // The window may close at any time.
    last = last.then(() => follow(attached)).catch(() => undefined);
  };

  const change = (next: Rectangle) => {
    const isMoved = next.x !== bounds.x || next.y !== bounds.y;
    const isResized = next.width !== bounds.width || next.height !== bounds.height;
    bounds = next;
    if (isMoved) onChange('move');
    if (isResized) onChange('resize');
  };

  return {
    bounds: () => ({ ...bounds }),
    contentBounds: () =>
      hasDisplay() ? { ...bounds, y: bounds.y + bar, height: bounds.height - bar } : { ...bounds },
    setBounds(wish) {
      isPlaced ||= wish.x !== undefined || wish.y !== undefined;
      const next = { ...bounds, ...wish };
      change({
        x: Math.round(next.x),
        y: Math.round(next.y),
        width: Math.max(minimum.width, Math.round(next.width)),
        height: Math.max(minimum.height, Math.round(next.height)),
      });
      apply();
    },
    state: () => state,
    setState(next) {
      state = next;
      apply();
    },
    async attach({ session }) {
      // On a display, a page that is never shown has no window at all.
      const found = await session.send('Browser.getWindowForTarget').catch(() => undefined);
      if (!found) return;
      const { windowId, bounds: real } = found;
      window = { session, windowId };
      const { cssLayoutViewport } = await session.send('Page.getLayoutMetrics');
      bar = Math.max(0, (real.height ?? 0) - cssLayoutViewport.clientHeight);
      if (!isPlaced) bounds = { ...bounds, x: real.left ?? 0, y: real.top ?? 0 };
      apply();
    },
    async refresh() {
      // What the host wants comes first: until the window has that, its size is an old one.
      const wanted = last;
      await wanted;
      if (!window || !hasDisplay() || state !== 'normal') return;
      const { session, windowId } = window;
      const { bounds: real } = await session.send('Browser.getWindowBounds', { windowId });
      if (last !== wanted) return;
      const {
        left = bounds.x,
        top = bounds.y,
        width = bounds.width,
        height = bounds.height,
      } = real;
      change({ x: left, y: top, width, height });
    },
  };
}
