// The icon in the system's bar is kept, not drawn.
import { EventEmitter } from 'node:events';
import type { Rectangle } from 'electron';
import { createEvent } from './events';
import type { Menu } from './menu';
import { record } from './records';
import { screen } from './screen';

const ICON_SIZE = 24;
let shown: Tray | null = null;

export class Tray extends EventEmitter {
  constructor(image: unknown) {
    super();
    record('tray.create', image);
    shown = this;
  }

  setToolTip = (text: string): void => record('tray.setToolTip', text);
  setImage = (image: unknown): void => record('tray.setImage', image);
  popUpContextMenu = (menu: Menu): void => menu.popup();

  /** Where such an icon usually stands: at the right end of the upper edge. */
  getBounds(): Rectangle {
    const { bounds } = screen.getPrimaryDisplay();
    return { x: bounds.width - 5 * ICON_SIZE, y: 0, width: ICON_SIZE, height: ICON_SIZE };
  }

  isDestroyed = (): boolean => shown !== this;

  destroy(): void {
    if (shown === this) shown = null;
    record('tray.destroy');
  }
}

/** Plays the user. */
export function clickTray(button: 'left' | 'right' = 'left'): void {
  if (!shown) throw new Error('There is no tray icon');
  shown.emit(button === 'left' ? 'click' : 'right-click', createEvent({}), shown.getBounds());
}
