// The host's end of the channels.
import { EventEmitter } from 'node:events';
import type { WebFrame } from './pageFrames';

export interface ChannelEvent {
  readonly sender: unknown;
  /** Null when the document that sent it is gone. */
  readonly senderFrame: WebFrame | null;
}

type Handler = (event: ChannelEvent, ...args: unknown[]) => unknown;

/**
 * One handler a channel, since an invocation has a single answer. Plain messages go through the
 * emitter instead, where a channel can have many listeners.
 */
const handlers = new Map<string, Handler>();

export const ipcMain = Object.assign(new EventEmitter(), {
  handle(channel: string, handler: Handler) {
    if (handlers.has(channel)) {
      throw new Error(`Attempted to register a second handler for '${channel}'`);
    }
    handlers.set(channel, handler);
  },
  removeHandler: (channel: string) => void handlers.delete(channel),
});
// Zero lifts the limit above which Node warns of too many listeners.
ipcMain.setMaxListeners(0);

/**
 * Being async, it turns a missing handler or one that throws into a rejected promise.
 */
export async function answerInvoke(
  channel: string,
  event: ChannelEvent,
  args: readonly unknown[],
): Promise<unknown> {
  const handler = handlers.get(channel);
  if (!handler) throw new Error(`No handler registered for '${channel}'`);
  return handler(event, ...args);
}
