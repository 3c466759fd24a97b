/*
 * Wraps a fetch so that everything under way to one site can be ended at once. Each request is
 * kept in a shared set with its own abort controller, from the call until its body has ended,
 * failed or been cancelled. The body is passed on through a second stream, which is how an abort
 * reaches it after the headers have arrived.
 */
import { siteOf } from './addresses';
import type { Fetched, WebFetch } from './webFetch';

/**
 * A Response can't be constructed with a body for these.
 */
const NO_BODY: readonly number[] = [101, 204, 205, 304];

/** Whether answers with this status carry nothing. */
export const hasNoBody = (status: number): boolean => NO_BODY.includes(status);

interface Live {
  /**
   * Changes with each redirect, so a request is found by the site it has reached, not the one it
   * began at.
   */
  site: string;
  readonly abort: AbortController;
}

/** An abort or a time-out of the caller also ends a body that is still arriving. */
export function abortableFetch(fetch: WebFetch): {
  readonly fetch: WebFetch;
  /** Ends whatever is under way to or from this address's site. */
  abortSite(address: string, reason: Error): void;
} {
  const live = new Set<Live>();

  function endWith(response: Fetched, signal: AbortSignal, onEnd: () => void): Fetched {
    // Nothing more will arrive, so the request is over and the answer goes on as it is.
    if (!response.body || hasNoBody(response.status)) {
      onEnd();
      return response;
    }
    const reader = response.body.getReader();
    const body = new ReadableStream<Uint8Array<ArrayBuffer>>({
      start(controller) {
        // The stream fails first, so its reader gets the reason of the abort; a failure to cancel
        // the source no longer matters to anyone.
        const fail = () => {
          onEnd();
          controller.error(signal.reason);
          reader.cancel(signal.reason).catch(() => undefined);
        };
        // A signal that has already aborted sends no further event.
        if (signal.aborted) fail();
        else signal.addEventListener('abort', fail, { once: true });
      },
      async pull(controller) {
        try {
          const { done, value } = await reader.read();
          // The stream has failed by now, and adding to it or closing it would throw.
          if (signal.aborted) return;
          if (!done) return controller.enqueue(value);
          onEnd();
          controller.close();
        } catch (error) {
          onEnd();
          if (!signal.aborted) controller.error(error);
        }
      },
      async cancel(reason) {
        onEnd();
        await reader.cancel(reason);
      },
    });
    const { status, statusText, headers, url, keptUrl } = response;
    // A constructed Response has an empty url, so the real one is defined over it.
    return Object.defineProperties(new Response(body, { status, statusText, headers }), {
      url: { value: url },
      keptUrl: { value: keptUrl },
    }) as Fetched;
  }

  return {
    async fetch(address, init = {}) {
      const own: Live = { site: siteOf(address), abort: new AbortController() };
      live.add(own);
      const onEnd = () => live.delete(own);
      const onRedirect = (url: string) => {
        own.site = siteOf(url);
        init.onRedirect?.(url);
      };
      // Either signal ends the request, and the joined one takes the reason of the first.
      const signals = [own.abort.signal, ...(init.signal ? [init.signal] : [])];
      const signal = AbortSignal.any(signals);
      try {
        // Awaited inside the try, so that a failed request leaves the set too.
        return endWith(await fetch(address, { ...init, signal, onRedirect }), signal, onEnd);
      } catch (error) {
        onEnd();
        throw error;
      }
    },
    abortSite(address, reason) {
      // An abort may remove its entry during the loop, which a Set allows.
      for (const { site, abort } of live) if (site === siteOf(address)) abort.abort(reason);
    },
  };
}
