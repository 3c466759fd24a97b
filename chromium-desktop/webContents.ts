// One page, in the shape of the framework's `WebContents`.
import { randomUUID } from 'node:crypto';
import { EventEmitter } from 'node:events';
import type {
  HandlerDetails,
  KeyboardInputEvent,
  LoadURLOptions,
  MouseInputEvent,
  WebPreferences,
  WindowOpenHandlerResponse,
} from 'electron';
import { endsWithLastPage } from './browser';
import type { DevToolsSession } from './devtools';
import { createEvent } from './events';
import { answerInvoke, ipcMain } from './ipcMain';
import { playedPlatform, playedUserAgent } from './options';
import { type PageFrames, type WebFrame, watchFrames } from './pageFrames';
import { followHistory, type PageHistory } from './pageHistory';
import { followLoads, type PageLoads } from './pageLoads';
import { connectPage, type PageMessages, WORLD } from './pageMessages';
import { guardRequests } from './pageRequests';
import type { OpenWindowAnswer, PageMessage, PageQuestion, WindowWish } from './pageSide';
import { followSound } from './pageSound';
import { toKeyEvent, toMouseEvent } from './playedInput';
import { record } from './records';
import { type Session, session as sessions } from './session';

/** A page of the browser that this platform has attached to. */
export interface PageTarget {
  readonly targetId: string;
  readonly session: DevToolsSession;
}

type WindowOpenHandler = (details: HandlerDetails) => WindowOpenHandlerResponse;

/**
 * What exists only once a page is attached. Calls that cannot wait read it from `#page` and do
 * nothing or answer with a default before that; the others await `#attached`.
 */
interface Attached extends PageTarget {
  readonly frames: PageFrames;
  readonly history: PageHistory;
  readonly loads: PageLoads;
  readonly messages: PageMessages;
  readonly isPlaying: () => boolean;
}

const RAW_KEY_DOWN = { type: 'rawKeyDown' };

let lastId = 0;
/**
 * Being in this map is what makes a page count as alive: the constructor adds it, `detach` removes
 * it, and `isDestroyed` looks nowhere else.
 */
const all = new Map<number, WebContents>();

const isCurrent = (id: number) => all.has(id);

/** Pages read the system's name from the browser's. */
async function playSystem(session: DevToolsSession): Promise<void> {
  // On its own system the browser's user agent is right already, and no question to the browser is
  // needed.
  if (playedPlatform === process.platform) return;
  const { userAgent } = await session.send('Browser.getVersion');
  session.tell('Emulation.setUserAgentOverride', { userAgent: playedUserAgent(userAgent) });
}

export class WebContents extends EventEmitter {
  readonly id: number;
  readonly session: Session;
  readonly #preferences: WebPreferences;
  #page: Attached | undefined;
  readonly #attached: Promise<Attached>;
  /**
   * The promise's executor puts its resolve function here, so that `attach` can settle `#attached`
   * later from outside.
   */
  #onAttached: (page: Attached) => void = () => {};
  #openHandler: WindowOpenHandler = () => ({ action: 'allow' });
  #isMuted = false;
  #title = '';
  ignoresMenuShortcuts = false;
  /** Set by the windows, which know the children of this page. */
  askToOpen: (wish: WindowWish) => OpenWindowAnswer = () => null;
  /** Set by the windows: what the page reports besides its messages. */
  onPageNews: (news: PageMessage) => void = () => {};

  constructor(preferences: WebPreferences = {}) {
    super();
    lastId += 1;
    this.id = lastId;
    this.#preferences = preferences;
    this.session = sessions.fromPartition(preferences.partition ?? '');
    this.#attached = new Promise((resolve) => {
      this.#onAttached = resolve;
    });
    // Registered before there is a page, so `fromId` finds it while the browser is still opening
    // one.
    all.set(this.id, this);
  }

  static getAllWebContents = (): WebContents[] => [...all.values()];
  static fromId = (id: number): WebContents | undefined => all.get(id);

  /** Takes a page of the browser over; its scripts may run from then on. */
  async attach(target: PageTarget): Promise<void> {
    const { targetId, session } = target;
    const { isForeign, hooks } = this.session;
    // Frames and history are followed before the domains are switched on, because Runtime.enable
    // at once reports the contexts that exist already, and a later listener would miss them.
    const frames = watchFrames(session, targetId, isForeign ? WORLD : undefined);
    const history = followHistory(session);
    session.tell('Page.enable');
    session.tell('Runtime.enable');
    // Else every error that a page makes, thrown or not, costs another reading of its whole script.
    session.tell('Runtime.setMaxCallStackSizeToCapture', { size: 0 });
    session.tell('DOM.enable');
    session.tell('Inspector.enable');
    const loads = followLoads(session, frames, history, this);
    guardRequests({
      session,
      frames,
      hooks,
      isForeign,
      webContentsId: this.id,
      allowsDocument: loads.allows,
    });
    session.on('Inspector.targetCrashed', () =>
      this.emit('render-process-gone', createEvent({}), { reason: 'crashed', exitCode: 1 }),
    );
    if (isForeign) this.#answerDialogs(session);
    await playSystem(session);
    // Awaited before the page is let go below, so that the preload script is in place when the
    // site's first script runs.
    const messages = await connectPage({
      session,
      frames,
      isForeign,
      preload: this.#preferences.preload,
      additionalArguments: this.#preferences.additionalArguments ?? [],
      hear: (message, frame) => this.#hear(message, frame),
      answer: (question) => this.#answer(question),
    });
    // Lets a page go on that the browser holds at its start. Whatever must come before the page's
    // scripts belongs above this line.
    session.tell('Runtime.runIfWaitingForDebugger');
    const isPlaying = followSound(session);
    // Set before the promise resolves, so whoever awaited `#attached` finds `#page` filled as
    // well.
    this.#page = { ...target, frames, history, loads, messages, isPlaying };
    this.#onAttached(this.#page);
  }

  /** A site that asks holds everything up, the host's own wish to leave it included. */
  #answerDialogs(session: DevToolsSession): void {
    session.on('Page.javascriptDialogOpening', ({ type, hasBrowserHandler }) => {
      const isLeaving = type === 'beforeunload';
      // A question about leaving is answered here in every case. An alert or a confirm is left to
      // the browser if it has a handler of its own, unless the preferences disable dialogs.
      if (!isLeaving && hasBrowserHandler && !this.#preferences.disableDialogs) return;
      const event = createEvent({});
      if (isLeaving) this.emit('will-prevent-unload', event);
      // A host that prevents the default of will-prevent-unload wants to leave in spite of the
      // page, hence accept. For other dialogs nobody sees the event, so they are dismissed.
      session.tell('Page.handleJavaScriptDialog', { accept: event.defaultPrevented });
    });
  }

  /** The page has closed, or is about to. */
  detach(): void {
    // Map.delete answers false the second time, so 'destroyed' is emitted once even if several
    // sides report the end.
    if (!all.delete(this.id)) return;
    this.#page?.messages.close();
    this.emit('destroyed', createEvent({}));
  }

  get target(): Promise<PageTarget> {
    return this.#attached;
  }

  #hear(message: PageMessage, senderFrame: WebFrame | null): void {
    // Messages can still arrive after `detach`; the host hears nothing more of a destroyed page.
    if (!isCurrent(this.id)) return;
    const event = { ...createEvent({}), sender: this, senderFrame };
    switch (message.type) {
      case 'send':
        ipcMain.emit(message.channel, event, ...message.args);
        return;
      case 'invoke': {
        const { id, channel, args } = message;
        // The answer may come much later. The id lets the page match it to its call, and a failure
        // travels as text, such as "Error invoking remote method 'save': Error: full".
        answerInvoke(channel, event, args).then(
          (value) => this.#page?.messages.send({ type: 'result', id, value }),
          (error: unknown) => {
            const text = `Error invoking remote method '${channel}': ${error}`;
            this.#page?.messages.send({ type: 'failure', id, message: text });
          },
        );
        return;
      }
      case 'key':
        this.emit('before-input-event', createEvent({}), message.input);
        return;
      case 'gesture':
        this.emit('input-event', createEvent({}), { type: message.input });
        return;
      case 'leave':
        this.emit('will-navigate', createEvent({ url: message.url, isMainFrame: true }));
        return;
      case 'title':
        // Kept here because `getTitle` has to answer at once, without asking the page.
        this.#title = message.title;
        this.emit('page-title-updated', createEvent({}), message.title, true);
        return;
      case 'fullscreen':
        this.emit(message.isFull ? 'enter-html-full-screen' : 'leave-html-full-screen');
        return;
      default:
        this.onPageNews(message);
    }
  }

  /** The page stands still until this returns. */
  #answer(question: PageQuestion): unknown {
    // A waiting page still gets an answer after `detach`, namely null.
    if (!isCurrent(this.id)) return null;
    switch (question.type) {
      case 'open-window':
        return this.askToOpen(question);
      case 'key': {
        const { input } = question;
        const event = createEvent({});
        // The host hears of the key press as input first, and only then decides whether the page
        // may have the key. Key releases skip this step.
        if (input.type === 'keyDown') this.emit('input-event', createEvent({}), RAW_KEY_DOWN);
        this.emit('before-input-event', event, input);
        // True tells the page's side that the host has taken the key.
        return event.defaultPrevented;
      }
      case 'permission':
        return this.session.grants(question.name, this.getURL());
      case 'send': {
        const sync = { sender: this, senderFrame: this.mainFrame, returnValue: undefined };
        const event = Object.assign(createEvent({}), sync);
        // Listeners run within this call, so `returnValue` has to be set before they return. One
        // that sets it after an await is too late, and the page gets undefined.
        ipcMain.emit(question.channel, event, ...question.args);
        return event.returnValue;
      }
    }
  }

  get mainFrame(): WebFrame {
    // Before a page is attached this is a new object each time, with an empty address; `getURL`
    // then answers an empty string.
    return this.#page?.frames.main ?? { url: '', parent: null };
  }

  isDestroyed = (): boolean => !isCurrent(this.id);
  getURL = (): string => this.mainFrame.url;
  getTitle = (): string => this.#title;

  readonly navigationHistory = {
    getAllEntries: () => this.#page?.history.entries() ?? [],
    getActiveIndex: () => this.#page?.history.activeIndex() ?? -1,
    goToIndex: (index: number) => this.#page?.loads.goToHistoryEntry(index),
  };

  send(channel: string, ...args: unknown[]): void {
    // Unlike `loadURL`, this does not wait: what is sent before the page is attached is dropped.
    this.#page?.messages.send({ type: 'event', channel, args });
  }

  async loadURL(address: string, _options?: LoadURLOptions): Promise<void> {
    // May be called right after the constructor, since it waits until the page is attached.
    const { loads } = await this.#attached;
    await loads.open(address);
  }

  reload = (): void => this.#page?.loads.reload(false);
  reloadIgnoringCache = (): void => this.#page?.loads.reload(true);

  executeJavaScript = (code: string, userGesture = false): Promise<unknown> =>
    this.#run(code, { userGesture });

  /**
   * Without a contextId the code runs in the page's own world. A promise is awaited, and the
   * result comes back as a copy by value, so it has to be something that can be serialized.
   */
  async #run(code: string, where: { userGesture?: boolean; contextId?: number }): Promise<unknown> {
    const { session } = await this.#attached;
    const { result, exceptionDetails } = await session.send('Runtime.evaluate', {
      expression: code,
      ...where,
      awaitPromise: true,
      returnByValue: true,
    });
    if (exceptionDetails) {
      const { exception, text } = exceptionDetails;
      // A thrown Error brings a description with its stack; a thrown string has none, and then the
      // general text has to do.
      throw new Error(exception?.description ?? text);
    }
    return result.value;
  }

  /** Works on a page that hangs, too. The command itself never answers. */
  forcefullyCrashRenderer(): void {
    this.#page?.session.tell('Page.crash');
  }

  setWindowOpenHandler(handler: WindowOpenHandler): void {
    this.#openHandler = handler;
  }

  /** What the host says to a new window of this page. */
  decideOpening(wish: WindowWish): WindowOpenHandlerResponse {
    // The handler sees the page's wish with the current address as referrer. The disposition is
    // the same for every wish.
    return this.#openHandler({
      ...wish,
      disposition: 'new-window',
      referrer: { url: this.getURL(), policy: 'default' },
    });
  }

  /** Chromium has no command for this; `--mute-audio` silences a whole run. */
  setAudioMuted(isMuted: boolean): void {
    // Nothing is told to the browser. The flag only changes what `isAudioMuted` and
    // `isCurrentlyAudible` answer: a muted page counts as silent even while it plays.
    this.#isMuted = isMuted;
    record(`page(${this.getURL()}).setAudioMuted`, isMuted);
  }

  isCurrentlyAudible = (): boolean => !this.#isMuted && this.#page?.isPlaying() === true;
  isAudioMuted = (): boolean => this.#isMuted;

  setIgnoreMenuShortcuts(isIgnoring: boolean): void {
    this.ignoresMenuShortcuts = isIgnoring;
  }

  watchShortcuts(keys: readonly string[]): void {
    this.#page?.messages.send({ type: 'shortcuts', keys });
  }

  /** In the world of the host's scripts. */
  async #runApart(code: string): Promise<unknown> {
    const { frames } = await this.#attached;
    const contextId = frames.mainContext();
    // If the frames know no such context, the code falls back to the page's own world.
    return this.#run(code, contextId === undefined ? {} : { contextId });
  }

  /** Answers a key that removes the sheet again. The page's content policy does not matter. */
  async insertCSS(css: string): Promise<string> {
    const key = randomUUID();
    // JSON.stringify turns the style into a string literal, so quotes and line breaks in it cannot
    // end the script early. The random key becomes a property of the sheet, by which
    // `removeInsertedCSS` finds it again.
    await this.#runApart(`{
      const sheet = new CSSStyleSheet();
      sheet.replaceSync(${JSON.stringify(css)});
      document.adoptedStyleSheets.push(sheet);
      Object.defineProperty(sheet, '${key}', { value: true });
    }`);
    return key;
  }

  async removeInsertedCSS(key: string): Promise<void> {
    // The closing 0 is the script's result; otherwise the list of sheets would have to be sent
    // back by value. After a navigation the new document has no such sheet, and nothing changes.
    await this.#runApart(`document.adoptedStyleSheets =
      document.adoptedStyleSheets.filter((sheet) => !sheet['${key}']); 0`);
  }

  sendInputEvent(input: KeyboardInputEvent | MouseInputEvent): void {
    // Only keyboard input has a keyCode, which tells the two kinds apart.
    if ('keyCode' in input) {
      this.#page?.session.tell('Input.dispatchKeyEvent', toKeyEvent(input));
    } else this.#page?.session.tell('Input.dispatchMouseEvent', toMouseEvent(input));
  }

  focus(): void {
    this.#page?.session.tell('Page.bringToFront');
  }

  close(): void {
    // The one page of a foreign session takes its browser along.
    if (this.session.isForeign) endsWithLastPage(this.session);
    // This only asks the browser. The page counts as alive until `detach` is called, which for a
    // view happens when its target is reported gone.
    this.#page?.session.tell('Page.close');
  }
}
