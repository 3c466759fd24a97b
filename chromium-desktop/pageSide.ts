// The page's end of the platform: what a preload script gets from `require('electron')`, and a few
// things that only a page can see. It runs as text before the page's own scripts, so these
// functions may use nothing from outside themselves.
import type { MainWorldAnswer } from './mainWorld';
import type { Wire } from './wire';

/** Fixed facts of one page, written into its script. */
export interface PageSetup {
  /**
   * Name of the global function that carries text to the host. The script takes it and deletes it
   * at once.
   */
  readonly binding: string;
  /**
   * Key for Symbol.for, under which the host finds the function that receives its messages.
   */
  readonly inbox: string;
  readonly questionPath: string;
  /**
   * Serves both ways: parcels are posted to it, and fetched from it with their id appended.
   */
  readonly parcelPath: string;
  /** Starts the mark that stands for a file until the host knows its path. */
  readonly fileMark: string;
  readonly argv: readonly string[];
  readonly platform: string;
  readonly versions: Readonly<Record<string, string | undefined>>;
  /** The site of others: the host wants to know of every gesture, and may take keys away. */
  readonly isForeign: boolean;
  /** Names the events to and from the site's own world. */
  readonly worldKey: string;
}

/** From the page. Arguments travel as encoded text. */
export type PageMessage =
  | { readonly type: 'hello'; readonly screen: PageScreen; readonly isDark: boolean }
  | { readonly type: 'send'; readonly channel: string; readonly args: readonly unknown[] }
  | {
      readonly type: 'invoke';
      /**
       * Chosen by the page and repeated in the 'result' or 'failure' that settles the call.
       */
      readonly id: number;
      readonly channel: string;
      readonly args: readonly unknown[];
    }
  | { readonly type: 'key'; readonly input: PageKey }
  | { readonly type: 'shortcut'; readonly keys: string }
  | { readonly type: 'focus' | 'blur' | 'resize' }
  | { readonly type: 'gesture'; readonly input: 'mouseDown' | 'gestureTap' }
  | { readonly type: 'fullscreen'; readonly isFull: boolean }
  | { readonly type: 'leave'; readonly url: string }
  | { readonly type: 'title'; readonly title: string }
  | { readonly type: 'theme'; readonly isDark: boolean };

/** To the page. */
export type HostMessage =
  | { readonly type: 'event'; readonly channel: string; readonly args: readonly unknown[] }
  | { readonly type: 'shortcuts'; readonly keys: readonly string[] }
  | { readonly type: 'result'; readonly id: number; readonly value: unknown }
  | { readonly type: 'failure'; readonly id: number; readonly message: string };

/** The page waits for the answer. */
export type PageQuestion =
  | ({ readonly type: 'open-window' } & WindowWish)
  | { readonly type: 'key'; readonly input: PageKey }
  | { readonly type: 'permission'; readonly name: 'fullscreen' }
  | { readonly type: 'send'; readonly channel: string; readonly args: readonly unknown[] };

export interface WindowWish {
  /**
   * Already absolute when it comes from askToOpen, so the host need not know the page's base
   * address.
   */
  readonly url: string;
  readonly frameName: string;
  readonly features: string;
}

/** What to pass to the browser's own `window.open`; null refuses. */
export type OpenWindowAnswer = { readonly features: string } | null;

export interface PageScreen {
  readonly width: number;
  readonly height: number;
  readonly availLeft: number;
  readonly availTop: number;
  readonly availWidth: number;
  readonly availHeight: number;
  readonly scaleFactor: number;
}

/** A key press in the shape of the framework's input record. */
export interface PageKey {
  readonly type: 'keyDown' | 'keyUp';
  readonly key: string;
  readonly code: string;
  readonly isAutoRepeat: boolean;
  readonly isComposing: boolean;
  readonly shift: boolean;
  readonly control: boolean;
  readonly alt: boolean;
  readonly meta: boolean;
}

// The host's code is compiled without the DOM's names, so the few that are used here stand below.
interface PageEvent {
  /**
   * Text only, so objects cross between the two worlds as JSON.
   */
  readonly detail: string;
  readonly isTrusted: boolean;
  readonly sourceCapabilities: { readonly firesTouchEvents: boolean } | null;
  readonly defaultPrevented: boolean;
  preventDefault(): void;
  stopImmediatePropagation(): void;
  readonly type: string;
  readonly key: string;
  readonly code: string;
  readonly repeat: boolean;
  readonly isComposing: boolean;
  readonly shiftKey: boolean;
  readonly ctrlKey: boolean;
  readonly altKey: boolean;
  readonly metaKey: boolean;
}
interface PageWindow {
  readonly top: unknown;
  readonly screen: Omit<PageScreen, 'scaleFactor'>;
  readonly devicePixelRatio: number;
  readonly document: {
    readonly baseURI: string;
    readonly title: string;
    readonly head: unknown;
    readonly fullscreenElement: unknown;
    readonly adoptedStyleSheets: unknown[];
    addEventListener(type: string, hear: (event: PageEvent) => void): void;
    dispatchEvent(event: unknown): void;
  };
  readonly CustomEvent: new (type: string, setup: { readonly detail: string }) => unknown;
  readonly MutationObserver: new (
    hear: () => void,
  ) => { observe(node: unknown, what: Readonly<Record<string, boolean>>): void };
  readonly CSSStyleSheet: new () => { replaceSync(css: string): void };
  fetch: (path: string) => Promise<{ arrayBuffer(): Promise<ArrayBuffer> }>;
  reportError: (error: unknown) => void;
  open: (url?: unknown, name?: unknown, features?: unknown) => unknown;
  addEventListener(type: string, hear: (event: PageEvent) => void, capture: boolean): void;
  matchMedia(query: string): {
    readonly matches: boolean;
    addEventListener(type: 'change', hear: (change: { readonly matches: boolean }) => void): void;
  };
  readonly XMLHttpRequest: new () => {
    open(method: string, url: string, isAsync: boolean): void;
    send(body: unknown): void;
    readonly status: number;
    readonly responseText: string;
  };
}

/**
 * On a foreign page the function travels as its source text and the arguments as JSON, so it may
 * use nothing from around it.
 */
interface MainWorldScript {
  readonly func: (...args: unknown[]) => unknown;
  readonly args?: readonly unknown[];
}

/**
 * The parameters must keep the order of the wrapper that preloadFunction writes around the script.
 */
type Preload = (
  require: (name: string) => unknown,
  process: unknown,
  module: { exports: unknown },
  exports: unknown,
) => void;

/**
 * Sets up the links to the host first, then the listeners, then says hello, and runs the preload
 * script last, so that everything the preload may call already exists and its messages follow the
 * hello.
 */
export function runPageSide(setup: PageSetup, wire: Wire, preload: Preload | null): void {
  const page = globalThis as unknown as PageWindow & Record<string, unknown>;
  const toHost = page[setup.binding] as ((text: string) => void) | undefined;
  // Only this script may speak to the host; the page's own find nothing.
  delete page[setup.binding];
  // Frames inside the page stop here, but only after the binding has been deleted from them as
  // well.
  if (page.top !== page || !toHost) return;

  // The request is synchronous: the page stands still until the host answers, which is what lets
  // ask return a value. Any status but 200 becomes an exception.
  const post = (path: string, body: unknown): string => {
    const request = new page.XMLHttpRequest();
    request.open('POST', path, false);
    request.send(body);
    if (request.status !== 200) throw new Error('The application does not answer.');
    return request.responseText;
  };

  // The binding carries only text, so a message with binary parts is joined into one parcel and
  // posted instead.
  const tell = (message: PageMessage) => {
    const packed = wire.packValue(message);
    if (packed.blobs.length > 0) post(setup.parcelPath, wire.joinParcel(packed));
    else toHost(packed.text);
  };

  // Only the text of the packed question is sent; unlike tell, this way has no place for binary
  // parts.
  const ask = (question: PageQuestion): unknown =>
    wire.unpackValue(post(setup.questionPath, wire.packValue(question).text), null);

  type Listener = (event: unknown, ...args: unknown[]) => void;
  const listeners = new Map<string, Listener[]>();
  const waiting = new Map<number, { resolve(value: unknown): void; reject(why: Error): void }>();
  let lastCall = 0;

  // Each 'shortcuts' message replaces the whole list. Entries look like 'control+shift+k'.
  let shortcuts: readonly string[] = [];

  const hear = (message: HostMessage) => {
    if (message.type === 'shortcuts') {
      shortcuts = message.keys;
      return;
    }
    if (message.type === 'event') {
      // on and removeListener store a new array instead of changing the old one, so a listener
      // that removes itself during this loop does not make it skip the next.
      for (const listener of [...(listeners.get(message.channel) ?? [])]) {
        listener({ sender: ipcRenderer, ports: [] }, ...message.args);
      }
      return;
    }
    const call = waiting.get(message.id);
    // The entry goes before the promise settles, so a call settles once; an id that nobody waits
    // for is ignored.
    waiting.delete(message.id);
    if (message.type === 'result') call?.resolve(message.value);
    else call?.reject(new Error(message.message));
  };
  // Taken before the page's own scripts run, so a page that replaces fetch later does not get
  // between. It is called with the window as its this, which the browser demands.
  const load = page.fetch;
  const fetchParcel = async (id: string) => {
    const response = await load.call(page, setup.parcelPath + id);
    const { text, blobs } = wire.splitParcel(new Uint8Array(await response.arrayBuffer()));
    hear(wire.unpackValue(text, blobs) as HostMessage);
  };
  // Number of messages still in the queue. While it is above zero, plain texts must queue as well.
  let coming = 0;
  let last = Promise.resolve();
  // Whatever comes while a parcel is fetched waits its turn.
  const receive = (text: string) => {
    // A text such as '#7' is only a notice that parcel 7 is ready to be fetched; any other text is
    // the message itself.
    const open = () =>
      text.startsWith('#')
        ? fetchParcel(text.slice(1))
        : hear(wire.unpackValue(text, null) as HostMessage);
    // The short way delivers at once. If '#7' is still loading when a plain text arrives, the text
    // joins the chain behind it, so messages keep the order in which they came.
    if (coming === 0 && !text.startsWith('#')) return open();
    coming += 1;
    // The error is caught inside the chain, so one failed parcel is reported and the next message
    // still gets its turn.
    last = last
      .then(open)
      .catch(page.reportError)
      .finally(() => {
        // Runs after success and failure alike; otherwise one failure would close the short way
        // for good.
        coming -= 1;
      });
  };
  // Defined this way the property is neither writable nor configurable, so later scripts cannot
  // put another function in its place.
  Object.defineProperty(page, Symbol.for(setup.inbox), { value: receive });

  // The methods name ipcRenderer instead of using this, so they also work when a preload script
  // takes them off the object.
  const ipcRenderer = {
    on(channel: string, listener: Listener) {
      listeners.set(channel, [...(listeners.get(channel) ?? []), listener]);
      return ipcRenderer;
    },
    once(channel: string, listener: Listener) {
      const hearOnce: Listener = (event, ...args) => {
        // Removed before the call, so an event that arrives while the listener runs does not reach
        // it a second time.
        ipcRenderer.removeListener(channel, hearOnce);
        listener(event, ...args);
      };
      return ipcRenderer.on(channel, hearOnce);
    },
    removeListener(channel: string, listener: Listener) {
      const kept = [...(listeners.get(channel) ?? [])];
      // A listener added twice loses only its latest entry: removing a from [a, b, a] leaves [a,
      // b].
      const index = kept.lastIndexOf(listener);
      if (index >= 0) kept.splice(index, 1);
      listeners.set(channel, kept);
      return ipcRenderer;
    },
    off: (channel: string, listener: Listener) => ipcRenderer.removeListener(channel, listener),
    removeAllListeners(channel: string) {
      listeners.delete(channel);
      return ipcRenderer;
    },
    send: (channel: string, ...args: unknown[]) => tell({ type: 'send', channel, args }),
    sendSync: (channel: string, ...args: unknown[]) => ask({ type: 'send', channel, args }),
    invoke: (channel: string, ...args: unknown[]) =>
      new Promise((resolve, reject) => {
        lastCall += 1;
        const id = lastCall;
        tell({ type: 'invoke', id, channel, args });
        // Entered only after tell has succeeded. If tell throws, the promise rejects and no entry
        // stays behind; an answer cannot come earlier, as this code runs to its end first.
        waiting.set(id, { resolve, reject });
      }),
  };

  // A file's index here is the number in its mark, so entries must keep their places. The first
  // push returns 1, and the mark gets 0.
  const openedFiles: unknown[] = [];
  Object.defineProperty(page, Symbol.for(`${setup.inbox}-files`), { value: openedFiles });

  // An empty address has to be caught first, because resolved against the base it would mean the
  // page itself. One that cannot be parsed throws before the host is asked.
  const askToOpen = (url = '', frameName = '', features = ''): OpenWindowAnswer => {
    const address = url === '' ? 'about:blank' : new URL(url, page.document.baseURI).href;
    return ask({ type: 'open-window', url: address, frameName, features }) as OpenWindowAnswer;
  };

  const say = (name: string, detail: string) =>
    page.document.dispatchEvent(new page.CustomEvent(`${setup.worldKey}-${name}`, { detail }));
  let lastAnswer: MainWorldAnswer = {};
  /** The other world answers before this returns. */
  const runInMainWorld = (code: string): unknown => {
    // dispatchEvent runs its listeners before it returns. If nothing answers in that time, this
    // error is still in place and is thrown below, and no answer of an earlier run is mistaken for
    // this one.
    lastAnswer = { error: 'The page does not let the host run scripts in it.' };
    say('run', code);
    const { value, error } = lastAnswer;
    if (error !== undefined) throw new Error(error);
    return value;
  };
  if (setup.isForeign) {
    page.document.addEventListener(`${setup.worldKey}-answer`, ({ detail }) => {
      lastAnswer = JSON.parse(detail) as MainWorldAnswer;
    });
    // The host decides about the window; its answer is not passed back to the other world.
    page.document.addEventListener(`${setup.worldKey}-open`, ({ detail }) => {
      const { url, name, features } = JSON.parse(detail) as Record<string, string>;
      askToOpen(url, name, features);
    });
    page.document.addEventListener(`${setup.worldKey}-leave`, ({ detail }) =>
      tell({ type: 'leave', url: detail }),
    );
    // Asking blocks, so the 'permission' event is out before the dispatch of this one returns, and
    // the other world can read the decision right away.
    page.document.addEventListener(`${setup.worldKey}-fullscreen`, () =>
      say('permission', JSON.stringify(ask({ type: 'permission', name: 'fullscreen' }))),
    );
  }

  const electron = {
    ipcRenderer,
    contextBridge: {
      // Exposing a name a second time with another value throws, since the property cannot be
      // redefined.
      exposeInMainWorld: (name: string, api: unknown) =>
        Object.defineProperty(page, name, { value: api, enumerable: true }),
      // Our own pages have only one world.
      executeInMainWorld: ({ func, args = [] }: MainWorldScript) =>
        setup.isForeign ? runInMainWorld(`(${func})(...${JSON.stringify(args)})`) : func(...args),
    },
    webFrame: {
      insertCSS(css: string) {
        const sheet = new page.CSSStyleSheet();
        sheet.replaceSync(css);
        page.document.adoptedStyleSheets.push(sheet);
      },
      // Being async, it hands an error from the other world to the caller as a rejected promise.
      executeJavaScript: async (code: string) => runInMainWorld(code),
    },
    webUtils: {
      // Only the host can find out the path, and it cannot do so while this script waits. So the
      // file gets a mark that the host replaces when it arrives there.
      getPathForFile: (file: unknown) => `${setup.fileMark}${openedFiles.push(file) - 1}>`,
    },
  };

  // The browser's own function must be kept before it is replaced, or the new one would call
  // itself.
  const open = page.open;
  if (!setup.isForeign) {
    // The host's features replace those of the caller. A refusal returns null, as a blocked popup
    // does, so pages can handle it in the usual way.
    page.open = (url = '', name = '', features = '') => {
      const answer = askToOpen(String(url), String(name), String(features));
      return answer ? open.call(page, url, name, answer.features) : null;
    };
  }

  for (const type of ['keydown', 'keyup']) {
    const hearKey = (event: PageEvent) => {
      const input: PageKey = {
        type: type === 'keydown' ? 'keyDown' : 'keyUp',
        key: event.key,
        code: event.code,
        isAutoRepeat: event.repeat,
        isComposing: event.isComposing,
        shift: event.shiftKey,
        control: event.ctrlKey,
        alt: event.altKey,
        meta: event.metaKey,
      };
      // To ask takes longer than to tell, and our own pages keep all their keys.
      if (!setup.isForeign) tell({ type: 'key', input });
      else if (event.isTrusted && ask({ type: 'key', input }) === true) {
        // Only a plain true takes the key away. Since this listener runs in the capture phase on
        // the window, stopping here keeps the key from the site's listeners on elements and from
        // hearShortcut.
        event.preventDefault();
        event.stopImmediatePropagation();
      }
    };
    page.addEventListener(type, hearKey, true);
  }
  if (setup.isForeign) {
    const hearMouse = (event: PageEvent) => {
      // Events made by scripts are no gestures of the user.
      if (!event.isTrusted) return;
      // After a tap the browser plays a mouse, which the host never hears of.
      const isTap = event.sourceCapabilities?.firesTouchEvents;
      tell({ type: 'gesture', input: isTap ? 'gestureTap' : 'mouseDown' });
    };
    page.addEventListener('mousedown', hearMouse, true);
    const hearFullscreen = () =>
      tell({ type: 'fullscreen', isFull: page.document.fullscreenElement !== null });
    page.addEventListener('fullscreenchange', hearFullscreen, true);
  }
  // The page comes first: what it has used up is no shortcut.
  const hearShortcut = (event: PageEvent) => {
    // The physical key counts for letters and digits, since Shift changes event.key: Control,
    // Shift and the 1 key may give '!', yet the result is 'control+shift+1'. Other keys use their
    // name, so F5 becomes 'f5'.
    const [, letter] = event.code.match(/^(?:Key|Digit)(.)$/) ?? [];
    // The comparison is by exact text, so the host's list must name the modifiers in this order:
    // control, alt, shift, meta.
    const keys = [
      ...(event.ctrlKey ? ['control'] : []),
      ...(event.altKey ? ['alt'] : []),
      ...(event.shiftKey ? ['shift'] : []),
      ...(event.metaKey ? ['meta'] : []),
      (letter ?? event.key).toLowerCase(),
    ].join('+');
    if (event.defaultPrevented || !shortcuts.includes(keys)) return;
    event.preventDefault();
    tell({ type: 'shortcut', keys });
  };
  // Listens in the bubbling phase, after the page's elements have had their chance to call
  // preventDefault.
  page.addEventListener('keydown', hearShortcut, false);
  // Focus and blur do not bubble, so without capture only those of the window itself arrive, not
  // those of single fields.
  page.addEventListener('focus', () => tell({ type: 'focus' }), false);
  page.addEventListener('blur', () => tell({ type: 'blur' }), false);
  page.addEventListener('resize', () => tell({ type: 'resize' }), false);

  let title = '';
  const watchTitle = () => {
    // The observer reports any change in the head; only a new title goes to the host. An empty
    // first title is not told either, as title starts empty.
    if (page.document.title === title) return;
    title = page.document.title;
    tell({ type: 'title', title });
  };
  const followTitle = () => {
    watchTitle();
    const changes = { subtree: true, childList: true, characterData: true };
    new page.MutationObserver(watchTitle).observe(page.document.head, changes);
  };
  // The script runs before the page is parsed, when there may be no head to observe yet.
  page.addEventListener('DOMContentLoaded', followTitle, false);

  const dark = page.matchMedia('(prefers-color-scheme: dark)');
  dark.addEventListener('change', ({ matches }) => tell({ type: 'theme', isDark: matches }));
  const { width, height, availLeft, availTop, availWidth, availHeight } = page.screen;
  // The browser keeps these values as getters on the prototype, where spreading the screen object
  // would miss them, so each one is copied by name.
  const work = { width, height, availLeft, availTop, availWidth, availHeight };
  tell({
    type: 'hello',
    isDark: dark.matches,
    screen: { ...work, scaleFactor: page.devicePixelRatio },
  });

  if (!preload) return;
  const pageProcess = {
    argv: setup.argv,
    platform: setup.platform,
    versions: setup.versions,
    env: {},
    sandboxed: true,
    contextIsolated: true,
  };
  const requireModule = (name: string) => {
    if (name === 'electron' || name === 'electron/renderer') return electron;
    throw new Error(`module not found: ${name}`);
  };
  // As in Node, exports and module.exports start as the same object. Nothing reads it afterwards.
  const module = { exports: {} };
  preload(requireModule, pageProcess, module, module.exports);
}
