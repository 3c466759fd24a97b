import type { BrowserWindow, BrowserWindowConstructorOptions } from 'electron';

export type WindowKind = 'main' | 'settings' | 'panel';

const BAR_HEIGHT: Readonly<Record<WindowKind, number>> = {
  main: 52,
  settings: 44,
  panel: 36,
};

const LIGHTS = {
  main: { x: 16, y: 20 },
  settings: { x: 16, y: 16 },
  panel: { x: 12, y: 12 },
} as const satisfies Record<WindowKind, { x: number; y: number }>;

/** The colours of `pages/ui/kit/colorsSizesDurations.css`, light and dark: no page is there yet to ask. */
function overlayColors(dark: boolean, kind: WindowKind) {
  if (dark) return { color: kind === 'panel' ? '#1D1E20' : '#161718', symbolColor: '#ECECEC' };
  return { color: kind === 'panel' ? '#EFEEEB' : '#F4F3F1', symbolColor: '#1B1A18' };
}

/** What a window shows before its first paint. */
export const bgFor = (kind: WindowKind, dark: boolean) => overlayColors(dark, kind).color;

export function chromeFor(
  kind: WindowKind,
  platform: NodeJS.Platform,
  dark: boolean,
): BrowserWindowConstructorOptions {
  switch (platform) {
    case 'win32':
      return {
        titleBarStyle: 'hidden',
        titleBarOverlay: { ...overlayColors(dark, kind), height: BAR_HEIGHT[kind] },
      };
    case 'darwin':
      return { titleBarStyle: 'hiddenInset', trafficLightPosition: LIGHTS[kind] };
    default:
      // Elsewhere a hidden title bar would take the buttons with it.
      return {};
  }
}

/** Shows nothing but what its page draws, and is no window to the taskbar. */
export const BARE_WINDOW = {
  frame: false,
  transparent: true,
  resizable: false,
  skipTaskbar: true,
  fullscreenable: false,
  minimizable: false,
  maximizable: false,
  show: false,
} as const satisfies BrowserWindowConstructorOptions;

/** The windows whose title-bar buttons Windows draws over our own bar. */
export interface WindowChrome {
  adoptWinChrome(window: BrowserWindow, kind: WindowKind): void;
  /** Gives every adopted window the colours of the moment. */
  paintOverlays(): void;
}

export function createWindowChrome(deps: {
  readonly platform: NodeJS.Platform;
  readonly darkNow: () => boolean;
}): WindowChrome {
  const adopted = new Map<BrowserWindow, WindowKind>();
  const onWindows = deps.platform === 'win32';

  return {
    adoptWinChrome(window, kind) {
      if (!onWindows) return;
      adopted.set(window, kind);
      // The menu opens from the page's own button. Not "auto-hide": a lone Alt would show the bar.
      window.setAutoHideMenuBar(false);
      window.setMenuBarVisibility(false);
    },
    paintOverlays() {
      if (!onWindows) return;
      const dark = deps.darkNow();
      for (const [window, kind] of adopted) {
        if (window.isDestroyed()) adopted.delete(window);
        else window.setTitleBarOverlay(overlayColors(dark, kind));
      }
    },
  };
}
