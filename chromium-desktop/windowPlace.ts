// Size and place of one window. The host's wishes are answered at once; Chromium follows.
import type { Rectangle } from 'electron';
import { hasDisplay } from './options';
import type { PageTarget } from './webContents';

type WindowState = 'normal' | 'minimized' | 'maximized' | 'fullscreen';

export interface WindowPlace {
  bounds(): Rectangle;
  setBounds(bounds: Partial<Rectangle>): void;
  state(): WindowState;
  setState(state: WindowState): void;
  /** Connects the place with a window of the browser. */
  attach(page: PageTarget): Promise<void>;
  /** The user may have moved or resized the window. */
  refresh(): Promise<void>;
}

export function createWindowPlace(
  start: Rectangle,
  minimum: { readonly width: number; readonly height: number },
  onChange: (what: 'resize' | 'move') => void,
): WindowPlace {
  let bounds = start;
  let state: WindowState = 'normal';
  let window: { readonly session: PageTarget['session']; readonly windowId: number } | undefined;
  /** What a window without a display loses to a tab strip that nobody sees. */
  let hiddenBar = 0;

  const apply = () => {
    if (!window) return;
    const { session, windowId } = window;
    const { x, y, width, height } = bounds;
    const place = { left: x, top: y, width, height: height + hiddenBar };
    // Chromium wants state and place in two steps, and the place only of a normal window.
    session.tell('Browser.setWindowBounds', { windowId, bounds: { windowState: state } });
    if (state === 'normal') session.tell('Browser.setWindowBounds', { windowId, bounds: place });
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
    setBounds(wish) {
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
      const { windowId, bounds: real } = await session.send('Browser.getWindowForTarget');
      window = { session, windowId };
      if (!hasDisplay()) {
        const { cssLayoutViewport } = await session.send('Page.getLayoutMetrics');
        hiddenBar = Math.max(0, (real.height ?? 0) - cssLayoutViewport.clientHeight);
      }
      apply();
    },
    async refresh() {
      if (!window || !hasDisplay() || state !== 'normal') return;
      const { session, windowId } = window;
      const { bounds: real } = await session.send('Browser.getWindowBounds', { windowId });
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
