import { isRecord } from '../outsideData/checks';

/** The background page refused or failed. The message is its own reason, in words for the user. */
export class BackgroundError extends Error {
  constructor(
    message: string,
    /** Names the reason, where the page has a name for it. */
    readonly code?: unknown,
  ) {
    super(message);
  }
}

interface RequestRuntime {
  readonly id?: string;
  sendMessage(message: unknown): Promise<unknown>;
}

function findRuntime(): RequestRuntime | undefined {
  return (globalThis as { browser?: { runtime?: RequestRuntime } }).browser?.runtime;
}

/** Whether this page has outlived its runtime, so that nothing would answer it any more. */
function isContextInvalidated(): boolean {
  try {
    return !findRuntime()?.id;
  } catch {
    return true;
  }
}

/** A request to the background page. `type` is written in capitals. */
export interface BackgroundMessage {
  readonly type: string;
  readonly [field: string]: unknown;
}

/** Answers what the background page says, be it a refusal. */
async function sendToBackground(request: BackgroundMessage): Promise<unknown> {
  if (isContextInvalidated()) throw new Error('Extension context invalidated.');
  return findRuntime()?.sendMessage(request);
}

/** The answer takes longer than a request can: whoever asks again gets it. */
export const STILL_RUNNING = { code: 'running' } as const;
const isStillRunning = (reply: unknown): boolean =>
  isRecord(reply) && reply.code === STILL_RUNNING.code;

export async function callBackground(
  request: BackgroundMessage,
  signal?: AbortSignal,
): Promise<unknown> {
  let reply = await sendToBackground(request);
  while (isStillRunning(reply)) {
    signal?.throwIfAborted();
    reply = await sendToBackground(request);
  }
  if (isRecord(reply) && 'error' in reply) {
    throw new BackgroundError(String(reply.error), reply.code);
  }
  return reply;
}
