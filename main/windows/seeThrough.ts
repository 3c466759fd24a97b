import { type BrowserWindow, screen } from 'electron';

/** Soon enough for a click that follows. */
const LOOK_MS = 50;

export interface SeeThrough {
  /** The page takes the mouse; else presses go to what lies below. */
  takeMouse(on: boolean): void;
}

/** For a window that lies over something else: its page hears where the pointer is all the same. */
export function makeSeeThrough(window: BrowserWindow, platform: NodeJS.Platform): SeeThrough {
  const look = platform === 'linux' ? followPointer(window) : undefined;
  let takesMouse = false;
  function takeMouse(on: boolean) {
    takesMouse = on;
    window.setIgnoreMouseEvents(!on, { forward: true });
    // It may be gone again, and then the window would never hear of it.
    if (on) look?.();
  }
  if (look) {
    const timer = setInterval(() => takesMouse || look(), LOOK_MS);
    window.once('closed', () => clearInterval(timer));
  }
  takeMouse(false);
  return { takeMouse };
}

/** Linux forwards no moves to a window that lets presses through. Answers how to look for them. */
function followPointer(window: BrowserWindow): () => void {
  let last = { x: 0, y: 0, isOver: false };
  return () => {
    if (!window.isVisible()) return;
    const { x: globalX, y: globalY } = screen.getCursorScreenPoint();
    const { width, height, ...corner } = window.getBounds();
    const x = globalX - corner.x;
    const y = globalY - corner.y;
    const isOver = x >= 0 && y >= 0 && x < width && y < height;
    const hasMoved = x !== last.x || y !== last.y;
    if (hasMoved && (isOver || last.isOver)) {
      const type = isOver ? 'mouseMove' : 'mouseLeave';
      window.webContents.sendInputEvent({ type, x, y, globalX, globalY });
    }
    last = { x, y, isOver };
  };
}
