import type { BrowserWindow, BrowserWindowConstructorOptions, Input, WebContents } from 'electron';

export interface ChildWindow {
  readonly options: () => BrowserWindowConstructorOptions;
  readonly adopt: (window: BrowserWindow) => void;
}

/** By the frame name under which the application page opens them. */
export type ChildWindows = ReadonlyMap<string, ChildWindow>;

/** Child windows have no bridge: the application page renders into them. */
const CHILD_PAGE = { sandbox: true, contextIsolation: true, nodeIntegration: false };

/** The page may open its own child windows, and nothing else. */
export function allowChildWindows(page: WebContents, children: ChildWindows): void {
  page.setWindowOpenHandler(({ url, frameName }) => {
    const child = url === 'about:blank' ? children.get(frameName) : undefined;
    if (!child) return { action: 'deny' };
    return {
      action: 'allow',
      overrideBrowserWindowOptions: { ...child.options(), webPreferences: CHILD_PAGE },
    };
  });
  page.on('did-create-window', (window, { frameName }) => {
    stayOnOwnPages(window.webContents);
    filterMenuShortcuts(window.webContents);
    window.webContents.setWindowOpenHandler(() => ({ action: 'deny' }));
    // It is drawn by the page, which opens it anew when it is back.
    const close = () => window.destroy();
    page.on('render-process-gone', close);
    window.once('closed', () => page.off('render-process-gone', close));
    children.get(frameName)?.adopt(window);
  });
}

export function stayOnOwnPages(page: WebContents): void {
  page.on('will-navigate', (event) => {
    if (!event.url.startsWith('app://ui/')) event.preventDefault();
  });
}

/** Single keys belong to the page even where the menu shows them. */
export function filterMenuShortcuts(
  page: WebContents,
  isForMenu = ({ meta, control, alt }: Input) => meta || control || alt,
): void {
  page.on('before-input-event', (_event, input) => {
    page.setIgnoreMenuShortcuts(!isForMenu(input));
  });
}
