// What the host says to the requests that a session's pages make.
import type {
  CallbackResponse,
  HeadersReceivedResponse,
  OnBeforeRequestListenerDetails,
  OnHeadersReceivedListenerDetails,
  WebRequestFilter,
} from 'electron';

export type RequestDetails = Pick<
  OnBeforeRequestListenerDetails,
  'id' | 'url' | 'method' | 'resourceType' | 'referrer' | 'webContentsId' | 'timestamp'
>;
export type ResponseDetails = RequestDetails &
  Pick<OnHeadersReceivedListenerDetails, 'statusCode' | 'statusLine' | 'responseHeaders'>;

type Listener<Details, Answer> = (details: Details, answer: (answer: Answer) => void) => void;

interface Hook<Details, Answer> {
  /** A missing filter lets everything through to the listener; no listener removes the hook. */
  set(...args: HookArguments<Details, Answer>): void;
  isSet(): boolean;
  /** Asks the host; undefined when it does not care about this request. */
  ask(details: Details): Promise<Answer | undefined>;
}

type HookArguments<Details, Answer> =
  | readonly [listener: Listener<Details, Answer> | null]
  | readonly [filter: WebRequestFilter, listener: Listener<Details, Answer> | null];

/** Patterns such as "*://*.example.org/*": the asterisk stands for anything. */
function toExpression(pattern: string): RegExp {
  if (pattern === '<all_urls>') return /^/;
  const escaped = pattern.replace(/[.+?^${}()|[\]\\]/g, '\\$&');
  return new RegExp(`^${escaped.replace('*\\.', '(?:.*\\.)?').replaceAll('*', '.*')}$`);
}

function createHook<Details extends RequestDetails, Answer>(): Hook<Details, Answer> {
  let listener: Listener<Details, Answer> | null = null;
  let urls: readonly RegExp[] = [];
  let types: WebRequestFilter['types'];
  return {
    set(...args) {
      const filter = args.length === 2 ? args[0] : undefined;
      listener = args.length === 2 ? args[1] : args[0];
      urls = (filter?.urls ?? ['<all_urls>']).map(toExpression);
      types = filter?.types;
    },
    isSet: () => listener !== null,
    ask: (details) =>
      new Promise((resolve) => {
        const isWanted =
          urls.some((url) => url.test(details.url)) &&
          (types === undefined || types.some((type) => type === details.resourceType));
        if (listener && isWanted) listener(details, resolve);
        else resolve(undefined);
      }),
  };
}

export interface RequestHooks {
  readonly before: Hook<RequestDetails, CallbackResponse>;
  readonly headers: Hook<ResponseDetails, HeadersReceivedResponse>;
}

export const createRequestHooks = (): RequestHooks => ({
  before: createHook(),
  headers: createHook(),
});
