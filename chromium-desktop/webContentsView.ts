// A page that lies in a window. Chromium cannot lay one page over another, so on a display it is a
// window of its own that keeps to its place above the other one.
import type { Rectangle, WebContentsViewConstructorOptions } from 'electron';
import { openPage } from './browser';
import type { BrowserWindow } from './browserWindow';
import { createChildWindows } from './childWindows';
import { hasDisplay } from './options';
import { record } from './records';
import { type PageTarget, WebContents } from './webContents';
import { createWindowPlace } from './windowPlace';

const START_SIZE = { width: 800, height: 600 };

const views = new Set<WebContentsView>();

const windows = createChildWindows(() => {
  throw new Error('A view opens no windows of its own here');
});

/**
 * All views share these listeners, so a page that goes away is matched to its view by its target.
 * A view without a target yet is not found.
 */
const listeners = {
  onOpened: windows.take,
  onPageGone(targetId: string) {
    [...views].find((view) => view.targetId === targetId)?.webContents.detach();
  },
};

export class WebContentsView {
  readonly #contents: WebContents;
  readonly #place = createWindowPlace(START_SIZE, { width: 0, height: 0 }, () => {});
  #target: PageTarget | undefined;
  #window: BrowserWindow | undefined;
  #bounds: Rectangle = { x: 0, y: 0, ...START_SIZE };
  #isVisible = true;

  constructor({ webPreferences }: WebContentsViewConstructorOptions = {}) {
    this.#contents = new WebContents(webPreferences);
    // The host's handler is called for what it does with the address, such as opening it
    // elsewhere. Whatever it answers, the page gets no window.
    this.#contents.askToOpen = (wish) => {
      this.#contents.decideOpening(wish);
      return null;
    };
    views.add(this);
    this.#contents.once('destroyed', () => views.delete(this));
    // A constructor cannot wait, so failures end here. Detaching emits 'destroyed', which also
    // takes the view out of `views`.
    this.#open().catch((error: unknown) => {
      if (this.#contents.isDestroyed()) return;
      console.error('A view could not open:', error);
      this.#contents.detach();
    });
  }

  /** The framework's types don't say it: a view whose page is gone has none. */
  get webContents(): WebContents {
    return (this.#contents.isDestroyed() ? undefined : this.#contents) as WebContents;
  }

  get targetId(): string | undefined {
    return this.#target?.targetId;
  }

  async #open(): Promise<void> {
    const page = { ...START_SIZE, isShown: true, address: 'about:blank' };
    const target = await openPage(this.#contents.session, page, listeners);
    // The view may have been closed while the browser was opening its page; the page that comes
    // too late is closed again.
    if (this.#contents.isDestroyed()) return target.session.tell('Page.close');
    // Set before the waiting below, so that `onPageGone` can find the view even if the page goes
    // away meanwhile.
    this.#target = target;
    windows.watch(this.#contents, target);
    await this.#contents.attach(target);
    await this.#place.attach(target);
    // Brings in the bounds, window and visibility that were set while the page was opening.
    this.#follow();
  }

  /** Its window has moved, or it has another place there. */
  readonly #follow = (): void => {
    const { x, y, width, height } = this.#bounds;
    const origin = this.#window?.getContentBounds() ?? { x: 0, y: 0 };
    // Bounds count from the window's content: with content at 100, 50 and a view at 10, 20 the
    // page goes to 110, 70.
    this.#place.setBounds({ x: origin.x + x, y: origin.y + y, width, height });
    if (hasDisplay()) {
      // A view that is in no window is kept minimized, even if it is set visible.
      this.#place.setState(this.#isVisible && this.#window ? 'normal' : 'minimized');
    }
  };

  enter(window: BrowserWindow): void {
    this.#window = window;
    for (const event of ['move', 'resize']) window.on(event, this.#follow);
    this.#follow();
  }

  leave(): void {
    // `off` needs the very function that `enter` passed to `on`, which is why `#follow` is a field
    // and not a method.
    for (const event of ['move', 'resize']) this.#window?.off(event, this.#follow);
    this.#window = undefined;
    this.#follow();
  }

  /**
   * A copy, so that callers cannot move the view by changing the answer.
   */
  getBounds = (): Rectangle => ({ ...this.#bounds });

  setBounds(bounds: Rectangle): void {
    this.#bounds = bounds;
    record('view.setBounds', bounds);
    this.#follow();
  }

  getVisible = (): boolean => this.#isVisible;

  setVisible(isVisible: boolean): void {
    this.#isVisible = isVisible;
    record('view.setVisible', isVisible);
    this.#follow();
  }

  setBackgroundColor = (color: string): void => record('view.setBackgroundColor', color);
}
