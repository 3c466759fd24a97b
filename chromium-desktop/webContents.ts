// One page, in the shape of the framework's `WebContents`.
import { EventEmitter } from 'node:events';
import type {
  HandlerDetails,
  LoadURLOptions,
  WebPreferences,
  WindowOpenHandlerResponse,
} from 'electron';
import type { DevToolsSession } from './devtools';
import { createEvent } from './events';
import { answerInvoke, ipcMain } from './ipcMain';
import { type PageFrames, type WebFrame, watchFrames } from './pageFrames';
import { followLoads, type PageLoads } from './pageLoads';
import { connectPage, type PageMessages } from './pageMessages';
import type { OpenWindowAnswer, PageMessage, PageQuestion } from './pageSide';
import { followSound } from './pageSound';
import { record } from './records';

/** A page of the browser that this platform has attached to. */
export interface PageTarget {
  readonly targetId: string;
  readonly session: DevToolsSession;
}

type WindowOpenHandler = (details: HandlerDetails) => WindowOpenHandlerResponse;

interface Attached extends PageTarget {
  readonly frames: PageFrames;
  readonly loads: PageLoads;
  readonly messages: PageMessages;
  readonly isPlaying: () => boolean;
}

let lastId = 0;
const all = new Map<number, WebContents>();

const isCurrent = (id: number) => all.has(id);

export class WebContents extends EventEmitter {
  readonly id: number;
  readonly #preferences: WebPreferences;
  #page: Attached | undefined;
  readonly #attached: Promise<Attached>;
  #onAttached: (page: Attached) => void = () => {};
  #openHandler: WindowOpenHandler = () => ({ action: 'allow' });
  #isMuted = false;
  ignoresMenuShortcuts = false;
  /** Set by the windows, which know the children of this page. */
  askToOpen: (question: PageQuestion) => OpenWindowAnswer = () => null;
  /** Set by the windows: what the page reports besides its messages. */
  onPageNews: (news: PageMessage) => void = () => {};

  constructor(preferences: WebPreferences = {}) {
    super();
    lastId += 1;
    this.id = lastId;
    this.#preferences = preferences;
    this.#attached = new Promise((resolve) => {
      this.#onAttached = resolve;
    });
    all.set(this.id, this);
  }

  static getAllWebContents = (): WebContents[] => [...all.values()];
  static fromId = (id: number): WebContents | undefined => all.get(id);

  /** Takes a page of the browser over; its scripts may run from then on. */
  async attach({ targetId, session }: PageTarget): Promise<void> {
    const frames = watchFrames(session, targetId);
    session.tell('Page.enable');
    session.tell('Runtime.enable');
    session.tell('DOM.enable');
    session.tell('Inspector.enable');
    const loads = followLoads(session, frames, this);
    session.on('Inspector.targetCrashed', () =>
      this.emit('render-process-gone', createEvent({}), { reason: 'crashed', exitCode: 1 }),
    );
    const messages = await connectPage({
      session,
      frames,
      preload: this.#preferences.preload,
      additionalArguments: this.#preferences.additionalArguments ?? [],
      hear: (message, frame) => this.#hear(message, frame),
      answer: (question) => this.askToOpen(question as PageQuestion),
    });
    session.tell('Runtime.runIfWaitingForDebugger');
    const isPlaying = followSound(session);
    this.#page = { targetId, session, frames, loads, messages, isPlaying };
    this.#onAttached(this.#page);
  }

  /** The page has closed, or is about to. */
  detach(): void {
    if (!all.delete(this.id)) return;
    this.#page?.messages.close();
    this.emit('destroyed', createEvent({}));
  }

  get target(): Promise<PageTarget> {
    return this.#attached;
  }

  #hear(message: PageMessage, senderFrame: WebFrame | null): void {
    if (!isCurrent(this.id)) return;
    const event = { ...createEvent({}), sender: this, senderFrame };
    switch (message.type) {
      case 'send':
        ipcMain.emit(message.channel, event, ...message.args);
        return;
      case 'invoke': {
        const { id, channel, args } = message;
        answerInvoke(channel, event, args).then(
          (value) => this.#page?.messages.send({ type: 'result', id, value }),
          (error: unknown) => {
            const text = error instanceof Error ? error.message : String(error);
            this.#page?.messages.send({ type: 'failure', id, message: text });
          },
        );
        return;
      }
      case 'key':
        this.emit('before-input-event', createEvent({}), message.input);
        return;
      default:
        this.onPageNews(message);
    }
  }

  get mainFrame(): WebFrame {
    return this.#page?.frames.main ?? { url: '', parent: null };
  }

  isDestroyed = (): boolean => !isCurrent(this.id);
  getURL = (): string => this.mainFrame.url;

  send(channel: string, ...args: unknown[]): void {
    this.#page?.messages.send({ type: 'event', channel, args });
  }

  async loadURL(address: string, _options?: LoadURLOptions): Promise<void> {
    const { loads } = await this.#attached;
    await loads.open(address);
  }

  reload = (): void => this.#page?.loads.reload(false);
  reloadIgnoringCache = (): void => this.#page?.loads.reload(true);

  async executeJavaScript(code: string, userGesture = false): Promise<unknown> {
    const { session } = await this.#attached;
    const { result, exceptionDetails } = await session.send('Runtime.evaluate', {
      expression: code,
      userGesture,
      awaitPromise: true,
      returnByValue: true,
    });
    if (exceptionDetails) {
      const { exception, text } = exceptionDetails;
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
  decideOpening(question: Omit<PageQuestion, 'type'>): WindowOpenHandlerResponse {
    return this.#openHandler({
      ...question,
      disposition: 'new-window',
      referrer: { url: this.getURL(), policy: 'default' },
    });
  }

  /** Chromium has no command for this; `--mute-audio` silences a whole run. */
  setAudioMuted(isMuted: boolean): void {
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

  focus(): void {
    this.#page?.session.tell('Page.bringToFront');
  }

  close(): void {
    this.#page?.session.tell('Page.close');
  }
}
