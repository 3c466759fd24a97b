// The DevTools protocol over a pair of pipes: JSON messages, each ended by a zero byte.
import type { Readable, Writable } from 'node:stream';
import type { ProtocolMapping } from 'devtools-protocol/types/protocol-mapping';

type Commands = ProtocolMapping.Commands;
type Events = ProtocolMapping.Events;
type Listener = (...payload: unknown[]) => void;

export interface DevToolsSession {
  send<Method extends keyof Commands>(
    method: Method,
    ...params: Commands[Method]['paramsType']
  ): Promise<Commands[Method]['returnType']>;
  /** Sends without waiting; a page that closes meanwhile is no failure. */
  tell<Method extends keyof Commands>(
    method: Method,
    ...params: Commands[Method]['paramsType']
  ): void;
  /**
   * A listener can't be taken off again. It hears its event until the session is detached.
   */
  on<Event extends keyof Events>(event: Event, listener: (...payload: Events[Event]) => void): void;
}

export interface DevToolsConnection {
  /** Commands and events of the browser itself. */
  readonly browser: DevToolsSession;
  /** Commands and events of one attached page. */
  session(sessionId: string): DevToolsSession;
  /** Settles when the browser has closed its end. */
  readonly closed: Promise<void>;
}

/**
 * Answers and events share this shape: an answer has the `id` of its command, an event has a
 * `method` instead.
 */
interface Message {
  readonly id?: number;
  readonly method?: string;
  readonly params?: unknown;
  readonly result?: unknown;
  readonly error?: { readonly message: string };
  readonly sessionId?: string;
}

/**
 * A command still without an answer. The method is kept for error messages, the session to find
 * the commands that end with a page.
 */
interface Pending {
  readonly method: string;
  readonly sessionId: string;
  readonly resolve: (result: never) => void;
  readonly reject: (reason: Error) => void;
}

/**
 * The key under which the browser's own session is kept. Messages without a `sessionId` belong to
 * it.
 */
const BROWSER = '';

/** Calls `hear` with each message; a large one arrives in many chunks. */
function readMessages(input: Readable, hear: (text: string) => void): void {
  // Pieces of a message whose zero byte has not come yet.
  let parts: Buffer[] = [];
  input.on('data', (chunk: Buffer) => {
    let start = 0;
    // One chunk may end several messages or none. The chunks `{"id"` and `:1}\0{` give the message
    // `{"id":1}`, and `{` stays for the next one.
    for (let end = chunk.indexOf(0); end >= 0; end = chunk.indexOf(0, start)) {
      parts.push(chunk.subarray(start, end));
      // Joined before decoding, because a chunk may end in the middle of a character of several
      // bytes.
      const text = Buffer.concat(parts).toString();
      parts = [];
      start = end + 1;
      hear(text);
    }
    if (start < chunk.length) parts.push(chunk.subarray(start));
  });
}

export function connectDevTools(output: Writable, input: Readable): DevToolsConnection {
  const pending = new Map<number, Pending>();
  // Listeners by session, then by event name.
  const sessions = new Map<string, Map<string, Listener[]>>();
  let lastId = 0;
  let isClosed = false;

  // Rejects the commands that can't be answered any more. Deleting from a map while walking
  // through it is allowed.
  const failPending = (reason: string, belongs: (command: Pending) => boolean) => {
    for (const [id, command] of pending) {
      if (!belongs(command)) continue;
      pending.delete(id);
      command.reject(new Error(`${command.method}: ${reason}`));
    }
  };

  readMessages(input, (text) => {
    const message = JSON.parse(text) as Message;
    // An answer to a command that has already been failed finds nothing here and is dropped below,
    // as it has no method.
    const command = message.id === undefined ? undefined : pending.get(message.id);
    if (command) {
      pending.delete(message.id as number);
      if (message.error) command.reject(new Error(`${command.method}: ${message.error.message}`));
      else command.resolve(message.result as never);
      return;
    }
    if (!message.method) return;
    const listeners = sessions.get(message.sessionId ?? BROWSER)?.get(message.method) ?? [];
    for (const listener of [...listeners]) listener(message.params);
    // The listeners have heard of the detachment by now. The page will answer nothing more, so its
    // open commands must be rejected or their callers would wait forever.
    if (message.method === 'Target.detachedFromTarget') {
      const { sessionId } = message.params as { sessionId: string };
      sessions.delete(sessionId);
      failPending('the page is gone', (command) => command.sessionId === sessionId);
    }
  });

  const closed = new Promise<void>((resolve) => {
    // Several of the events below may call this. A second call finds nothing pending, and
    // resolving again has no effect.
    const end = () => {
      // Set before the commands fail, so that whatever is sent in response is refused at once.
      isClosed = true;
      failPending('the browser is gone', () => true);
      resolve();
    };
    input.once('close', end);
    input.once('error', end);
    // A browser that dies while we write raises here; `closed` tells of it.
    output.on('error', end);
  });

  const session = (sessionId: string): DevToolsSession => {
    // Asking twice for the same attached session gives two handles that share their listeners.
    const listeners = sessions.get(sessionId) ?? new Map<string, Listener[]>();
    sessions.set(sessionId, listeners);
    const send: DevToolsSession['send'] = (method, ...[params]) =>
      new Promise((resolve, reject) => {
        if (isClosed) return reject(new Error(`${method}: the browser is gone`));
        // Ids are counted across all sessions, so an answer finds its command by the id alone.
        lastId += 1;
        pending.set(lastId, { method, sessionId, resolve, reject });
        // A command for the browser itself goes out without a `sessionId`.
        const address = sessionId === BROWSER ? {} : { sessionId };
        output.write(`${JSON.stringify({ id: lastId, method, params, ...address })}\0`);
      });
    return {
      send,
      // The rejection is swallowed here, since otherwise it would surface as an unhandled one.
      tell: (method, ...params) => void send(method, ...params).catch(() => undefined),
      on(event, listener) {
        // The list is replaced, not changed, so a listener added while an event is being delivered
        // first hears the next one.
        listeners.set(event, [...(listeners.get(event) ?? []), listener as Listener]);
      },
    };
  };

  return { browser: session(BROWSER), session, closed };
}
