// What the host says to the requests that a session's pages make.
import type {
  BeforeSendResponse,
  CallbackResponse,
  HeadersReceivedResponse,
  OnBeforeRequestListenerDetails,
  OnHeadersReceivedListenerDetails,
  OnResponseStartedListenerDetails,
  WebRequestFilter,
} from 'electron';

export type RequestDetails = Pick<
  OnBeforeRequestListenerDetails,
  'id' | 'url' | 'method' | 'resourceType' | 'referrer' | 'webContentsId' | 'timestamp'
>;
export type ResponseDetails = RequestDetails &
  Pick<OnHeadersReceivedListenerDetails, 'statusCode' | 'statusLine' | 'responseHeaders'>;

export type SendDetails = RequestDetails & {
  readonly requestHeaders: Readonly<Record<string, string>>;
};

/** The framework also tells the address that was connected to, although its types don't say so. */
export type StartedDetails = RequestDetails &
  Pick<OnResponseStartedListenerDetails, 'fromCache' | 'statusCode' | 'statusLine'> & {
    readonly ip: string;
  };

type Listener<Details, Answer> = (details: Details, answer: (answer: Answer) => void) => void;

interface Hook<Details, Answer> {
  /** A missing filter lets everything through to the listener; no listener removes the hook. */
  set(...args: HookArguments<Details, Answer>): void;
  isSet(): boolean;
  /** What the browser shall stop for the listener, and of which kinds; all without a list. */
  browserPatterns(): readonly string[];
  types(): readonly string[] | undefined;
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
  const anywhere = escaped.replace('*\\.', '(?:.*\\.)?').replaceAll('*', '.*');
  // A host without a port stands for all its ports.
  return new RegExp(`^${anywhere.replace(/^([^/]*\/\/[^/:]+)\//, '$1(?::\\d+)?/')}$`);
}

/** The browser's own form, which may let more through: the listener is asked about fewer. */
const toBrowserPattern = (pattern: string) =>
  pattern === '<all_urls>' ? '*' : pattern.replace('*.', '*').replace(/([^/:])\//, '$1*/');

function createHook<Details extends RequestDetails, Answer>(): Hook<Details, Answer> {
  let listener: Listener<Details, Answer> | null = null;
  let patterns: readonly string[] = [];
  let urls: readonly RegExp[] = [];
  let types: WebRequestFilter['types'];
  return {
    set(...args) {
      const filter = args.length === 2 ? args[0] : undefined;
      listener = args.length === 2 ? args[1] : args[0];
      patterns = filter?.urls ?? ['<all_urls>'];
      urls = patterns.map(toExpression);
      types = filter?.types;
    },
    isSet: () => listener !== null,
    browserPatterns: () => (listener ? patterns.map(toBrowserPattern) : []),
    types: () => types,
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
  /** Asked for the host's own requests only, like the next one. */
  readonly send: Hook<SendDetails, BeforeSendResponse>;
  /** Only hears. */
  readonly started: {
    set(filter: WebRequestFilter, listener: ((details: StartedDetails) => void) | null): void;
    tell(details: StartedDetails): void;
  };
}

function createStartedHook(): RequestHooks['started'] {
  let listener: ((details: StartedDetails) => void) | null = null;
  let urls: readonly RegExp[] = [];
  return {
    set(filter, next) {
      listener = next;
      urls = filter.urls.map(toExpression);
    },
    tell(details) {
      if (urls.some((url) => url.test(details.url))) listener?.(details);
    },
  };
}

export const createRequestHooks = (): RequestHooks => ({
  before: createHook(),
  headers: createHook(),
  send: createHook(),
  started: createStartedHook(),
});
