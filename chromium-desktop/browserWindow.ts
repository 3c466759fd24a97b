// One window, in the shape of the framework's `BrowserWindow`. What Chromium cannot do to a window
// is kept as state and recorded.
import { EventEmitter } from 'node:events';
import type { BrowserWindowConstructorOptions, LoadURLOptions, Rectangle } from 'electron';
import { appEvents } from './appEvents';
import { openPage } from './browser';
import { createChildWindows } from './childWindows';
import { createEvent } from './events';
import { noteTheme } from './nativeTheme';
import { hasDisplay } from './options';
import type { PageMessage } from './pageSide';
import { record } from './records';
import { noteScreen, screen } from './screen';
import { onShortcutsChange, pressShortcut, watchedKeys } from './shortcuts';
import { type PageTarget, WebContents } from './webContents';
import type { WebContentsView } from './webContentsView';
import { createWindowPlace, type WindowPlace } from './windowPlace';

/** A page whose window is destroyed hears nothing of it. */
const NO_LAST_WORDS = `for (const event of ['beforeunload', 'pagehide', 'visibilitychange', 'unload'])
  addEventListener(event, (last) => last.stopImmediatePropagation(), true);`;

/**
 * The windows that live, in the order of their making. Being in this set is what `isDestroyed`
 * asks about.
 */
const windows = new Set<BrowserWindow>();
/**
 * At most one window has the focus. It is tracked here from what pages report and what the host
 * calls.
 */
let focused: BrowserWindow | null = null;
let lastId = 0;

/**
 * Wraps a page that the browser has already opened in a window. The frame name comes from the
 * details, and the new page is handed back to the caller.
 */
const children = createChildWindows((opener, details, page) => {
  const window = new BrowserWindow(details.options, { ...page, frameName: details.frameName });
  opener.emit('did-create-window', window, details);
  return window.webContents;
});

// Pages watch for keys themselves, so each window's page needs the new list. One that loads later
// gets it in answer to its `hello`.
onShortcutsChange(() => {
  for (const window of windows) window.webContents.watchShortcuts(watchedKeys());
});

const browserListeners = {
  onOpened: children.take,
  // This completes a `close`: the page has gone, so the window goes too. A window destroyed by the
  // host has already left the set, and nothing is found.
  onPageGone(targetId: string) {
    [...windows].find((window) => window.targetId === targetId)?.destroy();
  },
};

export class BrowserWindow extends EventEmitter {
  readonly id: number;
  readonly webContents: WebContents;
  readonly #place: WindowPlace;
  readonly #frameName: string;
  /** It only lies over something else, which Chromium would hide: on a display it stays away. */
  readonly #isSeeThrough: boolean;
  /**
   * Undefined until the browser has made the page. `close` and `destroy` must work without it.
   */
  #target: PageTarget | undefined;
  #title: string;
  #isVisible: boolean;
  #isFocusable: boolean;
  #isAlwaysOnTop: boolean;
  #isMenuBarVisible: boolean;
  #isOnAllWorkspaces = false;
  #parent: BrowserWindow | null;
  /**
   * Remembered by `loadURL` so that `#open` can tell the browser where the window will go.
   */
  #address = 'about:blank';

  /** `opened` is a page that the browser has made already, for a window that a page opens. */
  constructor(
    options: BrowserWindowConstructorOptions = {},
    opened?: PageTarget & { readonly frameName: string },
  ) {
    super();
    lastId += 1;
    this.id = lastId;
    // With `||` an empty frame name counts as none. A window with neither frame name nor title
    // goes by its number, such as `3`.
    this.#frameName = opened?.frameName || options.title || String(this.id);
    this.#title = options.title ?? '';
    this.#isVisible = options.show !== false;
    this.#isSeeThrough = options.transparent === true && options.movable === false;
    this.#isFocusable = options.focusable !== false;
    this.#isAlwaysOnTop = options.alwaysOnTop === true;
    this.#isMenuBarVisible = options.autoHideMenuBar !== true;
    this.#parent = (options.parent as unknown as BrowserWindow | undefined) ?? null;
    const { x, y, width = 800, height = 600, minWidth = 0, minHeight = 0 } = options;
    // A position counts only when both `x` and `y` are given; with one alone the place gets just
    // the size.
    this.#place = createWindowPlace(
      { width, height, ...(x !== undefined && y !== undefined ? { x, y } : {}) },
      { width: minWidth, height: minHeight },
      (what) => this.emit(what, createEvent({})),
    );
    this.webContents = new WebContents(options.webPreferences);
    this.webContents.onPageNews = (news) => this.#hear(news);
    this.webContents.askToOpen = (wish) => children.ask(this.webContents, wish);
    // In the set before the event, so that listeners already find the window through
    // `getAllWindows` and `fromWebContents`.
    windows.add(this);
    appEvents.emit('browser-window-created', createEvent({}), this);
    const ready = opened
      ? this.#attach(opened)
      : // The caller says in the same breath what to load, and the browser must know it at once.
        new Promise((resolve) => setImmediate(resolve)).then(() => this.#open());
    // A window destroyed while its page was being made may fail quietly. For any other, `app`
    // reports the error and exits with code 1.
    ready.catch((error: unknown) => {
      if (!this.isDestroyed()) appEvents.emit('browser-failed', error);
    });
  }

  static getAllWindows = (): BrowserWindow[] => [...windows];
  static getFocusedWindow = (): BrowserWindow | null => focused;
  /** By its frame name; windows that no page has opened go by their title. */
  static named(name: string): BrowserWindow {
    const named = [...windows].find((window) => window.#frameName === name);
    if (!named) throw new Error(`No window "${name}"`);
    return named;
  }
  static fromId = (id: number): BrowserWindow | null =>
    [...windows].find((window) => window.id === id) ?? null;
  static fromWebContents = (contents: WebContents): BrowserWindow | null =>
    [...windows].find((window) => window.webContents === contents) ?? null;

  get targetId(): string | undefined {
    return this.#target?.targetId;
  }

  /**
   * Runs one turn after the constructor, so it uses what the host has set since: address, bounds
   * and visibility. The window may also be gone by then.
   */
  async #open(): Promise<void> {
    if (this.isDestroyed()) return;
    const { width, height } = this.#place.bounds();
    const page = { width, height, isShown: this.#isVisible, address: this.#address };
    await this.#attach(await openPage(this.webContents.session, page, browserListeners));
  }

  async #attach(target: PageTarget): Promise<void> {
    // The window was destroyed while the browser made the page. `destroy` had no target to close
    // then, so the page is closed here.
    if (this.isDestroyed()) return target.session.tell('Page.close');
    // Set before the waiting below, so that a `close` or a lost page in the meantime finds its
    // target.
    this.#target = target;
    children.watch(this.webContents, target);
    await this.webContents.attach(target);
    await this.#place.attach(target);
    // A title set before there was a page could not be sent; it is sent now.
    this.#showTitle();
    const isAway = !this.#isVisible || this.#isSeeThrough;
    if (isAway && hasDisplay()) this.#place.setState('minimized');
  }

  /**
   * What the page reports about itself. `hello` brings the screen and the theme, and is answered
   * with the keys to watch.
   */
  #hear(news: PageMessage): void {
    switch (news.type) {
      case 'hello':
        if (noteScreen(news.screen) && hasDisplay()) this.#fitScreen();
        noteTheme(news.isDark);
        this.webContents.watchShortcuts(watchedKeys());
        return;
      case 'shortcut':
        pressShortcut(news.keys, this, this.webContents.ignoresMenuShortcuts);
        return;
      case 'theme':
        noteTheme(news.isDark);
        return;
      case 'focus':
        this.#setFocused(true);
        return;
      case 'blur':
        this.#setFocused(false);
        return;
      case 'resize':
        void this.#place.refresh();
        return;
    }
  }

  /** The host had asked how much room there is before anybody could tell. */
  #fitScreen(): void {
    const { workArea: room } = screen.getPrimaryDisplay();
    const { width, height } = this.getBounds();
    // A window that fits keeps its place. On a room of 1280 by 720, one of 1600 by 600 becomes
    // 1280 by 600 and moves to the room's corner.
    if (width <= room.width && height <= room.height) return;
    const size = { width: Math.min(width, room.width), height: Math.min(height, room.height) };
    this.setBounds({ x: room.x, y: room.y, ...size });
  }

  #setFocused(isFocused: boolean): void {
    // The host's calls and the page's reports can tell the same change twice; only the first emits
    // events. It also means that a late `blur` from a window that has lost the focus cannot take
    // it from the next one.
    if (isFocused === this.isFocused()) return;
    const before = focused;
    focused = isFocused ? this : null;
    // The new holder is already noted, so listeners of this `blur` see it as focused. The old
    // window's `blur` comes before the new one's `focus`.
    if (isFocused && before) before.#tell('blur');
    this.#tell(isFocused ? 'focus' : 'blur');
  }

  #tell(event: 'focus' | 'blur'): void {
    this.emit(event, createEvent({}));
    appEvents.emit(`browser-window-${event}`, createEvent({}), this);
  }

  /** Keeps what Chromium cannot do, for tests to read. */
  #record(call: string, ...args: unknown[]): void {
    record(`window(${this.#frameName}).${call}`, ...args);
  }

  loadURL(address: string, options?: LoadURLOptions): Promise<void> {
    this.#address = address;
    // May be called before there is a page; the browser is opened one turn after the constructor.
    return this.webContents.loadURL(address, options);
  }

  reload = (): void => this.webContents.reload();

  /** Lets the page finish. False when a listener of `close` keeps the window. */
  close(): boolean {
    const event = createEvent({});
    this.emit('close', event);
    if (event.defaultPrevented) return false;
    // With a page, the window lives on until the browser reports the page gone. True therefore
    // means that nobody objected, not that the window is destroyed. Without a page there is
    // nothing to wait for.
    if (this.#target) this.webContents.close();
    else this.destroy();
    return true;
  }

  destroy(): void {
    // Leaving the set first makes a second call harmless, also one that comes from a listener
    // below or from the browser's report that the page is gone.
    if (!windows.delete(this)) return;
    this.#setFocused(false);
    this.#record('setVisible', false);
    // Must go ahead of `Page.close`, or the page would still run its own handlers for leaving.
    this.#target?.session.tell('Runtime.evaluate', { expression: NO_LAST_WORDS });
    this.#target?.session.tell('Page.close');
    this.webContents.detach();
    this.emit('closed', createEvent({}));
    // Comes after `closed`, so a listener that opens another window there keeps the application
    // from seeing its last one go.
    if (windows.size === 0) appEvents.emit('last-window-closed');
  }

  isDestroyed = (): boolean => !windows.has(this);

  show(): void {
    // Must come before `focus`, which does nothing for a window that is not visible.
    this.showInactive();
    this.focus();
  }

  showInactive(): void {
    if (this.#isVisible) return;
    this.#isVisible = true;
    this.#record('setVisible', true);
    // A see-through window counts as visible and emits `show`, yet stays minimized on a display.
    if (hasDisplay() && !this.#isSeeThrough) this.#place.setState('normal');
    this.emit('show', createEvent({}));
  }

  /** Chromium cannot hide a window; on a display it is put away instead. */
  hide(): void {
    if (!this.#isVisible) return;
    this.#isVisible = false;
    this.#record('setVisible', false);
    if (hasDisplay()) this.#place.setState('minimized');
    // A hidden window cannot keep the focus; its `blur` is emitted before `hide`.
    this.#setFocused(false);
    this.emit('hide', createEvent({}));
  }

  isVisible = (): boolean => this.#isVisible;

  focus(): void {
    if (!this.#isFocusable || !this.#isVisible) return;
    this.webContents.focus();
    // Noted at once, without waiting for the page to report it. The report that follows then
    // changes nothing.
    this.#setFocused(true);
  }

  blur = (): void => this.#setFocused(false);
  isFocused = (): boolean => focused === this;

  /**
   * Leaves `isVisible` as it was: only `show`, `showInactive` and `hide` change that.
   */
  minimize(): void {
    this.#place.setState('minimized');
    this.emit('minimize', createEvent({}));
  }

  restore(): void {
    this.#place.setState('normal');
    this.emit('restore', createEvent({}));
  }

  maximize(): void {
    this.#place.setState('maximized');
    this.emit('maximize', createEvent({}));
  }

  unmaximize(): void {
    this.#place.setState('normal');
    this.emit('unmaximize', createEvent({}));
  }

  setFullScreen(isFull: boolean): void {
    // Unlike `maximize` and `minimize`, this emits only on a change. Leaving asks for `normal`,
    // whatever the state was before full screen.
    if (isFull === this.isFullScreen()) return;
    this.#place.setState(isFull ? 'fullscreen' : 'normal');
    this.emit(isFull ? 'enter-full-screen' : 'leave-full-screen', createEvent({}));
  }

  /**
   * The place holds one state at a time, so at most one of these three is true.
   */
  isMinimized = (): boolean => this.#place.state() === 'minimized';
  isMaximized = (): boolean => this.#place.state() === 'maximized';
  isFullScreen = (): boolean => this.#place.state() === 'fullscreen';

  getBounds = (): Rectangle => this.#place.bounds();
  getContentBounds = (): Rectangle => this.#place.contentBounds();
  setBounds(bounds: Partial<Rectangle>): void {
    // Records what was asked for, before the place deals with it; `getBounds` tells what came of
    // it.
    this.#record('setBounds', bounds);
    this.#place.setBounds(bounds);
  }
  getPosition = (): number[] => [this.getBounds().x, this.getBounds().y];
  setPosition = (x: number, y: number): void => this.setBounds({ x, y });
  getSize = (): number[] => [this.getBounds().width, this.getBounds().height];
  getContentSize = (): number[] => [this.getContentBounds().width, this.getContentBounds().height];
  setSize = (width: number, height: number): void => this.setBounds({ width, height });

  /**
   * The title that the host gave, not the one that the page shows.
   */
  getTitle = (): string => this.#title;
  setTitle(title: string): void {
    this.#title = title;
    this.#showTitle();
  }

  /** On a display the title stands above the page, and only the page can say what it is. */
  #showTitle(): void {
    if (!hasDisplay() || !this.#title) return;
    // `||=` fills in only an empty title, so a page that names itself keeps its name.
    // `JSON.stringify` turns the text into a valid literal even when it contains quotes or line
    // breaks.
    const expression = `document.title ||= ${JSON.stringify(this.#title)}`;
    this.#target?.session.tell('Runtime.evaluate', { expression });
  }

  getParentWindow = (): BrowserWindow | null => this.#parent;
  setParentWindow(parent: BrowserWindow | null): void {
    this.#parent = parent;
    // The record holds the number of the parent, or null for none, instead of the whole window.
    this.#record('setParentWindow', parent?.id ?? null);
  }

  isFocusable = (): boolean => this.#isFocusable;
  /**
   * Counts for later calls of `focus`; a window that has the focus now keeps it.
   */
  setFocusable(isFocusable: boolean): void {
    this.#isFocusable = isFocusable;
    this.#record('setFocusable', isFocusable);
  }

  isAlwaysOnTop = (): boolean => this.#isAlwaysOnTop;
  /**
   * The level is only recorded; `isAlwaysOnTop` answers from the flag alone.
   */
  setAlwaysOnTop(isOnTop: boolean, ...level: unknown[]): void {
    this.#isAlwaysOnTop = isOnTop;
    this.#record('setAlwaysOnTop', isOnTop, ...level);
  }

  isMenuBarVisible = (): boolean => this.#isMenuBarVisible;
  setMenuBarVisibility(isVisible: boolean): void {
    this.#isMenuBarVisible = isVisible;
    this.#record('setMenuBarVisibility', isVisible);
  }

  readonly contentView = {
    addChildView: (view: WebContentsView) => view.enter(this),
    removeChildView: (view: WebContentsView) => view.leave(),
  };

  /**
   * This and the next three leave nothing but a record. `isMenuBarVisible`, for one, does not
   * change with it.
   */
  setAutoHideMenuBar = (isHidden: boolean): void => this.#record('setAutoHideMenuBar', isHidden);
  setTitleBarOverlay = (overlay: unknown): void => this.#record('setTitleBarOverlay', overlay);
  setBackgroundColor = (color: string): void => this.#record('setBackgroundColor', color);
  setIgnoreMouseEvents = (isIgnoring: boolean, options?: unknown): void =>
    this.#record('setIgnoreMouseEvents', isIgnoring, options);
  isVisibleOnAllWorkspaces = (): boolean => this.#isOnAllWorkspaces;
  setVisibleOnAllWorkspaces(isVisible: boolean, options?: unknown): void {
    this.#isOnAllWorkspaces = isVisible;
    this.#record('setVisibleOnAllWorkspaces', isVisible, options);
  }
  moveTop = (): void => this.#record('moveTop');
}

/** Plays the user who goes to one of the windows, or to another program. */
export function focusWindow(name: string | null): void {
  // Going to another program takes the focus from whichever window has it, if any. An unknown name
  // throws, while a hidden or unfocusable window stays without focus.
  if (name === null) focused?.blur();
  else BrowserWindow.named(name).focus();
}

/** Plays the user who drags a window, or one of its edges. */
export function dragWindow(name: string, bounds: Partial<Rectangle>): void {
  const window = BrowserWindow.named(name);
  const before = window.getBounds();
  window.setBounds(bounds);
  // Read again, because the place decides what comes of the wish. Moving `x` from 0 to 50 emits
  // only `moved`; dragging the left edge changes `x` and `width` and emits both.
  const { x, y, width, height } = window.getBounds();
  if (x !== before.x || y !== before.y) window.emit('moved', createEvent({}));
  if (width !== before.width || height !== before.height) window.emit('resized', createEvent({}));
}
