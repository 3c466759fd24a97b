// How the browser shares its connections among a session's requests.

/** To one server at a time. Further requests wait. */
const MOST_CONNECTIONS = 6;

/**
 * Somebody waits only while `open` is at the limit, because a connection given back goes to the
 * first in `waiting` before the count may fall.
 */
interface Server {
  open: number;
  readonly waiting: (() => void)[];
}

/**
 * Counts are kept apart for each session, and they vanish with it because the map holds its keys
 * weakly.
 */
const sessions = new WeakMap<object, Map<string, Server>>();

function serverOf(session: object, address: string): Server {
  const servers = sessions.get(session) ?? new Map<string, Server>();
  sessions.set(session, servers);
  // The origin is scheme, host and port: two paths on one host share a count, two ports do not.
  const { origin } = new URL(address);
  const server = servers.get(origin) ?? { open: 0, waiting: [] };
  servers.set(origin, server);
  return server;
}

/** Waits for a free connection, and answers what gives it back. */
export async function takeConnection(
  session: object,
  address: string,
  signal: AbortSignal,
): Promise<() => void> {
  const server = serverOf(session, address);
  // A signal that has already aborted fires no further event, so a request queued with it could
  // not leave the queue that way.
  signal.throwIfAborted();
  if (server.open < MOST_CONNECTIONS) server.open += 1;
  else {
    await new Promise<void>((resolve, reject) => {
      // Gives up the place in the queue, so that no connection is handed to a request that is
      // gone.
      const leave = () => {
        server.waiting.splice(server.waiting.indexOf(enter), 1);
        reject(signal.reason);
      };
      const enter = () => {
        // Once `enter` has been shifted out, `leave` must not run any more: `indexOf` would give
        // -1, and `splice` would remove the last one waiting.
        signal.removeEventListener('abort', leave);
        resolve();
      };
      server.waiting.push(enter);
      signal.addEventListener('abort', leave, { once: true });
    });
  }
  // Giving back twice must count once, or the limit would be exceeded.
  let isTaken = true;
  return () => {
    if (!isTaken) return;
    isTaken = false;
    const next = server.waiting.shift();
    // The connection passes on without touching `open`: with 6 open and 2 waiting, one given back
    // leaves 6 open and 1 waiting.
    if (next) next();
    else server.open -= 1;
  };
}

/** Calls `onEnd` once all has arrived, or nothing more will. */
export function untilEnd(
  body: ReadableStream<Uint8Array>,
  signal: AbortSignal,
  onEnd: () => void,
): ReadableStream<Uint8Array> {
  const reader = body.getReader();
  // An abort reports the end even if nobody is reading. `onEnd` may therefore be called more than
  // once and has to bear that.
  signal.addEventListener('abort', onEnd, { once: true });
  // With a mark of 0 nothing is read ahead, so the normal end is noticed only when the consumer
  // reads up to it.
  return new ReadableStream<Uint8Array>(
    {
      async pull(controller) {
        try {
          const { done, value } = await reader.read();
          if (!done) return controller.enqueue(value);
          onEnd();
          controller.close();
        } catch (error) {
          onEnd();
          throw error;
        }
      },
      async cancel(reason) {
        // Called before the await, so a slow or failing cancel does not delay it.
        onEnd();
        await reader.cancel(reason);
      },
    },
    { highWaterMark: 0 },
  );
}
