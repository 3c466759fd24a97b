import {
  type BrowserWindow,
  type BrowserWindowConstructorOptions,
  type Rectangle,
  screen,
} from 'electron';
import { clamp } from '../../src/core/clamp';
import { MINI_PLAYER_SIZE } from '../../src/platform/windowSizes';
import { BARE_WINDOW } from './titleBars';

export const MINI_WINDOW = {
  ...BARE_WINDOW,
  ...MINI_PLAYER_SIZE,
  alwaysOnTop: true,
  title: 'tessaline-mini',
} as const satisfies BrowserWindowConstructorOptions;

const GAP = 4;
/** From either side of the work area. */
const SIDE_GAP = 8;

/** Centred on the icon, and on its inner side: the system's bar may be above or below. */
export function miniPosition(
  icon: Readonly<Rectangle>,
  work: Readonly<Rectangle>,
  { width, height } = MINI_PLAYER_SIZE,
): Pick<Rectangle, 'x' | 'y'> {
  const isAbove = icon.y + icon.height / 2 < work.y + work.height / 2;
  const x = Math.round(icon.x + icon.width / 2 - width / 2);
  const y = Math.round(isAbove ? icon.y + icon.height + GAP : icon.y - height - GAP);
  return {
    x: clamp(x, work.x + SIDE_GAP, work.x + work.width - width - SIDE_GAP),
    y: clamp(y, work.y, work.y + work.height - height),
  };
}

/** A click on the icon takes the focus away first, which has hidden the player already. */
const SAME_CLICK_MS = 300;

export interface MiniPlayer {
  adopt(window: BrowserWindow): void;
  /** Shows the player beside the icon, or where it was, or hides it. */
  toggle(icon: Rectangle | null): void;
  /** The same for a click on the icon. */
  clickIcon(icon: Rectangle): void;
  hide(): void;
}

/** The small player, which the application page draws. A click elsewhere folds it away. */
export function createMiniPlayer({ isQuiet }: { readonly isQuiet: boolean }): MiniPlayer {
  let mini: BrowserWindow | null = null;
  let leftAt = Number.NEGATIVE_INFINITY;

  function toggle(icon: Rectangle | null) {
    if (!mini) return;
    if (mini.isVisible()) {
      mini.hide();
      return;
    }
    if (icon) {
      const { workArea } = screen.getDisplayNearestPoint(icon);
      mini.setBounds({ ...miniPosition(icon, workArea), ...MINI_PLAYER_SIZE });
    }
    if (isQuiet) mini.showInactive();
    else mini.show();
  }

  return {
    adopt(window) {
      mini = window;
      window.on('blur', () => {
        if (!window.isVisible()) return;
        leftAt = performance.now();
        window.hide();
      });
      window.once('closed', () => {
        if (mini === window) mini = null;
      });
    },
    toggle,
    clickIcon(icon) {
      if (performance.now() - leftAt > SAME_CLICK_MS) toggle(icon);
    },
    hide: () => mini?.hide(),
  };
}
