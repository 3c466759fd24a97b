import { BrowserWindow, type Rectangle } from 'electron';
import { backdropBounds } from './placeOnScreen';
import { BACKDROP_WINDOW } from './windowOptions';

interface Pane {
  readonly window: BrowserWindow;
  tint: string | null;
}

export interface Backdrops {
  /** Puts a pane behind each of these parts of the subtitle window. */
  show(parts: readonly Rectangle[], tint: string): void;
  close(): void;
}

const paneWith = (tint: string) =>
  `data:text/html,${encodeURIComponent(`<body style="margin:0;background:${tint}">`)}`;

/** The frosted panes behind the subtitles. */
export function createBackdrops(subtitles: BrowserWindow): Backdrops {
  const panes: Pane[] = [];

  function openPane(): Pane {
    const window = new BrowserWindow(BACKDROP_WINDOW);
    // One step below the subtitles themselves.
    window.setAlwaysOnTop(true, 'pop-up-menu');
    window.setVisibleOnAllWorkspaces(true, {
      visibleOnFullScreen: true,
      skipTransformProcessType: true,
    });
    window.setIgnoreMouseEvents(true);
    return { window, tint: null };
  }

  return {
    show(parts, tint) {
      const { x, y } = subtitles.getBounds();
      for (const [index, part] of parts.entries()) {
        panes[index] ??= openPane();
        const pane = panes[index];
        if (pane.tint !== tint) {
          pane.tint = tint;
          pane.window.loadURL(paneWith(tint)).catch(() => undefined);
        }
        pane.window.setBounds(backdropBounds({ x, y }, part));
        pane.window.showInactive();
      }
      for (const { window } of panes.slice(parts.length)) window.hide();
    },
    close() {
      for (const { window } of panes.splice(0)) if (!window.isDestroyed()) window.destroy();
    },
  };
}
