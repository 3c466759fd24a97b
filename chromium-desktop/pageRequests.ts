// Every request that may concern the host waits here: documents, which it may refuse, and whatever
// the hooks of the session ask for.
import type { Protocol } from 'devtools-protocol';
import { fromBrowser } from './addresses';
import type { DevToolsSession } from './devtools';
import type { PageFrames } from './pageFrames';
import { askHost, QUESTION_PATH } from './schemeServer';
import type { RequestDetails, RequestHooks } from './webRequest';

type Paused = Protocol.Fetch.RequestPausedEvent;
type Header = Protocol.Fetch.HeaderEntry;

/**
 * Document is absent because describe names it by its frame, and a type with no entry is reported
 * as 'other'. The keys also decide which request patterns the end of guardRequests builds, so a
 * new entry widens what is paused.
 */
const TYPES: Partial<Record<Protocol.Network.ResourceType, RequestDetails['resourceType']>> = {
  Stylesheet: 'stylesheet',
  Script: 'script',
  Image: 'image',
  Font: 'font',
  XHR: 'xhr',
  Fetch: 'xhr',
  Media: 'media',
  WebSocket: 'webSocket',
  Ping: 'ping',
  CSPViolationReport: 'cspReport',
};

/**
 * One entry goes out per value: { A: ['1', '2'], B: 'x' } becomes A: 1, A: 2 and B: x.
 */
const toHeaders = (headers: Readonly<Record<string, string | string[]>>): Header[] =>
  Object.entries(headers).flatMap(([name, values]) =>
    [values].flat().map((value) => ({ name, value })),
  );

/**
 * The reverse of toHeaders. Repeated names keep every value in order, so two Set-Cookie lines
 * become one group of two. Names are compared as they come, with their case.
 */
function groupHeaders(headers: readonly Header[]): Record<string, string[]> {
  const groups: Record<string, string[]> = {};
  for (const { name, value } of headers) groups[name] = [...(groups[name] ?? []), value];
  return groups;
}

/**
 * No list of types means that the listener wants every type, hence false.
 */
const areFrames = (types: readonly string[] | undefined) =>
  types?.every((type) => type === 'mainFrame' || type === 'subFrame') ?? false;

/**
 * Answers each paused request exactly once, by continuing, fulfilling or failing it; without an
 * answer the browser keeps it waiting. The listener is in place before Fetch.enable goes out, so
 * no pause is missed.
 */
export function guardRequests(deps: {
  readonly session: DevToolsSession;
  readonly frames: PageFrames;
  readonly hooks: RequestHooks;
  readonly webContentsId: number;
  /** The page is not ours: it cannot reach the loopback server, so its questions come here. */
  readonly isForeign: boolean;
  /** Says whether the page may go to this document. */
  readonly allowsDocument: (url: string, isMainFrame: boolean, isRedirect: boolean) => boolean;
}): void {
  const { session, frames, hooks } = deps;
  let lastId = 0;

  // Both stages build their record here, so the listeners of hooks.before and hooks.headers see
  // the same fields. A document becomes 'mainFrame' or 'subFrame' by the frame it loads in.
  const describe = ({ request, resourceType, frameId }: Paused): RequestDetails => {
    lastId += 1;
    const frameType = frames.isMain(frameId) ? 'mainFrame' : 'subFrame';
    return {
      id: lastId,
      url: fromBrowser(request.url),
      method: request.method,
      resourceType: resourceType === 'Document' ? frameType : (TYPES[resourceType] ?? 'other'),
      referrer: request.headers.Referer ?? '',
      webContentsId: deps.webContentsId,
      timestamp: Date.now(),
    };
  };

  const refuse = (requestId: string, errorReason: Protocol.Network.ErrorReason) =>
    session.tell('Fetch.failRequest', { requestId, errorReason });

  // The protocol takes the body as base64, so the whole response is read before anything is sent.
  const fulfil = async (requestId: string, response: Response) =>
    session.tell('Fetch.fulfillRequest', {
      requestId,
      responseCode: response.status,
      responseHeaders: toHeaders(Object.fromEntries(response.headers)),
      body: Buffer.from(await response.arrayBuffer()).toString('base64'),
    });

  const checkRequest = async (paused: Paused) => {
    const { requestId, request, frameId, redirectedRequestId, resourceType } = paused;
    const { pathname } = new URL(request.url);
    // Questions are answered before the hooks and the document check, so no listener sees them and
    // they never reach the network. The rest of the path and the posted text go to askHost; no
    // answer becomes a 404, which the page's post turns into an exception.
    if (deps.isForeign && pathname.startsWith(QUESTION_PATH)) {
      const answer = askHost(pathname.slice(QUESTION_PATH.length), request.postData ?? '');
      return fulfil(requestId, new Response(answer, { status: answer === undefined ? 404 : 200 }));
    }
    // The protocol keeps the fragment apart from the address, so it is put back for the document
    // check.
    const url = fromBrowser(`${request.url}${request.urlFragment ?? ''}`);
    const isRedirect = redirectedRequestId !== undefined;
    if (resourceType === 'Document') {
      // A refused document leaves the old page where it is.
      const isAllowed = deps.allowsDocument(url, frames.isMain(frameId), isRedirect);
      if (!isAllowed) return refuse(requestId, 'Aborted');
    }
    // With no listener set, the request goes on without a round through the hooks.
    const answer = hooks.before.isSet() ? await hooks.before.ask(describe(paused)) : undefined;
    if (answer?.cancel) return refuse(requestId, 'BlockedByClient');
    // Browsers do not follow a redirect from the network to a data: address, so its content is
    // read here and served as the answer itself.
    if (answer?.redirectURL?.startsWith('data:')) {
      return fulfil(requestId, await fetch(answer.redirectURL));
    }
    if (answer?.redirectURL) {
      const location = { name: 'Location', value: answer.redirectURL };
      // Unlike 302, status 307 makes the browser repeat the method and body at the new address.
      const redirect = { requestId, responseCode: 307, responseHeaders: [location] };
      return session.tell('Fetch.fulfillRequest', redirect);
    }
    session.tell('Fetch.continueRequest', { requestId });
  };

  const checkResponse = async (paused: Paused) => {
    const { requestId, responseStatusCode = 200, responseStatusText = '' } = paused;
    const responseHeaders = groupHeaders(paused.responseHeaders ?? []);
    const answer = await hooks.headers.ask({
      ...describe(paused),
      statusCode: responseStatusCode,
      statusLine: `HTTP/1.1 ${responseStatusCode} ${responseStatusText}`,
      responseHeaders,
    });
    if (answer?.cancel) return refuse(requestId, 'BlockedByClient');
    // Without new headers the response goes on untouched, and a changed status line alone has no
    // effect. With them, 'HTTP/1.1 404 Not Found' yields 404 from its second word, and the
    // received status stands in when there is no line.
    session.tell('Fetch.continueResponse', {
      requestId,
      ...(answer?.responseHeaders
        ? {
            responseCode: Number(answer.statusLine?.split(' ')[1] ?? responseStatusCode),
            responseHeaders: toHeaders(answer.responseHeaders),
          }
        : {}),
    });
  };

  session.on('Fetch.requestPaused', (paused) => {
    const { requestId, responseStatusCode, responseErrorReason } = paused;
    // Both stages arrive as the same event; only one that already has a status or a network error
    // belongs to the response stage.
    const isAnswered = responseStatusCode !== undefined || responseErrorReason !== undefined;
    const check = isAnswered ? checkResponse : checkRequest;
    // Both checks are async, so even a bad address that throws at once ends up in this catch, and
    // the request fails instead of hanging.
    check(paused).catch((error: unknown) => {
      console.error(`Could not check a request for ${paused.request.url}:`, error);
      refuse(requestId, 'Failed');
    });
  });

  // Translates the listener's types back into the browser's: a wish for 'xhr' yields both XHR and
  // Fetch. Without a list this stays empty, and the pattern for everything does the work.
  const browserTypes = (Object.keys(TYPES) as Protocol.Network.ResourceType[]).filter(
    (type) => hooks.before.types()?.some((wanted) => wanted === TYPES[type]) ?? false,
  );
  // Documents are paused in either case, since allowsDocument must be asked even when no hook is
  // set.
  const everything = deps.isForeign || (hooks.before.isSet() && !hooks.before.types());
  session.tell('Fetch.enable', {
    patterns: [
      everything ? { urlPattern: '*' } : { resourceType: 'Document' },
      ...browserTypes.flatMap((resourceType) =>
        hooks.before.browserPatterns().map((urlPattern) => ({ urlPattern, resourceType })),
      ),
      ...hooks.headers.browserPatterns().map((urlPattern) => ({
        urlPattern,
        requestStage: 'Response' as const,
        // Films need not wait for a listener that cares about documents alone.
        ...(areFrames(hooks.headers.types()) && { resourceType: 'Document' as const }),
      })),
    ],
  });
}
