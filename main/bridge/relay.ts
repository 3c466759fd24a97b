import type { WebContents } from 'electron';
import { runtime as channels } from '../../src/bridge/channels/runtime';
import { RUNTIME_ID, type RuntimeResult } from '../../src/bridge/relayedRequests';
import { tellPage } from './hostChannels';

const REPLY_TIMEOUT_MS = 30_000;

export const NO_REPLY = '后台没有回应，请稍后再试';
export const PAGE_GONE = '后台刚才重启了，这次没有完成，请再试一次';

interface Request {
  /** JSON text, passed on exactly as it came. */
  readonly body: string | undefined;
  readonly senderUrl: string;
}

interface Delivery {
  /** Null while it waits for a background page. */
  page: WebContents | null;
  settle(result: RuntimeResult): void;
}

/** Carries requests to a page and its one answer back. */
export interface Relay {
  toPage(page: WebContents, request: Request): Promise<RuntimeResult>;
  /** Waits in the queue until a background page can receive. */
  toBackgroundPage(request: Request): Promise<RuntimeResult>;
  /** Counts only from the page that got the delivery, and only once. */
  answer(from: WebContents, id: number, body: string | undefined): void;
  /** The page that receives from now on, and gets what has queued up; null while there is none. */
  setBackgroundPage(page: WebContents | null): void;
  /** Fails what was handed to a page that will not answer any more. */
  failPage(page: WebContents): void;
}

export function createRelay(deps: { onLatePage: (page: WebContents) => void }): Relay {
  const pending = new Map<number, Delivery>();
  let backgroundPage: WebContents | null = null;
  let queue: ((page: WebContents) => void)[] = [];
  let lastId = 0;

  function deliver(
    { body, senderUrl }: Request,
    route: (handOver: (page: WebContents) => void) => void,
  ): Promise<RuntimeResult> {
    const id = ++lastId;
    return new Promise((resolve) => {
      const delivery: Delivery = {
        page: null,
        settle(result) {
          clearTimeout(timer);
          pending.delete(id);
          resolve(result);
        },
      };
      // Time spent in the queue counts.
      const timer = setTimeout(() => {
        delivery.settle({ ok: false, error: NO_REPLY });
        if (delivery.page) deps.onLatePage(delivery.page);
      }, REPLY_TIMEOUT_MS);
      pending.set(id, delivery);
      route((page) => {
        if (!pending.has(id)) return;
        delivery.page = page;
        tellPage(page, channels.onMessage, {
          id,
          ...(body === undefined ? {} : { body }),
          sender: { id: RUNTIME_ID, url: senderUrl },
        });
      });
    });
  }

  return {
    toPage: (page, request) => deliver(request, (handOver) => handOver(page)),
    toBackgroundPage: (request) =>
      deliver(request, (handOver) => {
        if (backgroundPage) handOver(backgroundPage);
        else queue.push(handOver);
      }),
    answer(from, id, body) {
      const delivery = pending.get(id);
      if (delivery?.page === from) {
        delivery.settle(body === undefined ? { ok: true } : { ok: true, body });
      }
    },
    setBackgroundPage(page) {
      backgroundPage = page;
      if (!page) return;
      const waiting = queue;
      queue = [];
      for (const handOver of waiting) handOver(page);
    },
    failPage(page) {
      for (const delivery of [...pending.values()]) {
        if (delivery.page === page) delivery.settle({ ok: false, error: PAGE_GONE });
      }
    },
  };
}
