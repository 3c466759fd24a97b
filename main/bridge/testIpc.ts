/*
 * Keeps what a host registers in two maps, one handler for each name and a set of listeners for
 * each name, so that a test can pass `ipc` to the host and then trigger it by name.
 */
import type { HostIpc } from './hostChannels';

type Handler = (event: unknown, ...args: unknown[]) => unknown;

/** A host's end of the channels that tests can call as if they were a page. */
export function createTestIpc() {
  const handlers = new Map<string, Handler>();
  const listeners = new Map<string, Set<Handler>>();
  const ipc = {
    handle: (name: string, handler: Handler) => void handlers.set(name, handler),
    removeHandler: (name: string) => void handlers.delete(name),
    on: (name: string, listener: Handler) =>
      void listeners.set(name, (listeners.get(name) ?? new Set()).add(listener)),
    removeListener: (name: string, listener: Handler) => void listeners.get(name)?.delete(listener),
  } as unknown as HostIpc;
  return {
    ipc,
    // Being async, it turns a missing handler or one that throws into a rejected promise.
    call: async (name: string, event: unknown, ...args: unknown[]) => {
      const handler = handlers.get(name);
      if (!handler) throw new Error(`No handler for ${name}`);
      return handler(event, ...args);
    },
    send: (name: string, event: unknown, ...args: unknown[]) => {
      for (const listener of listeners.get(name) ?? []) listener(event, ...args);
    },
  };
}
