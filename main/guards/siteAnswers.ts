import type { OnHeadersReceivedListenerDetails, Session } from 'electron';

/** Encrypted, or on this machine: the addresses that a user's key may be sent to. */
const MAY_HAVE_KEY = /^(?:https:|http:\/\/(?:localhost|127\.0\.0\.1)[:/])/;

/** Everything but credentials, which no request of the page carries. */
const OPEN = {
  'Access-Control-Allow-Origin': ['*'],
  'Access-Control-Allow-Methods': ['*'],
  'Access-Control-Allow-Headers': ['*, Authorization'],
  'Access-Control-Expose-Headers': ['*'],
};

const headersOf = ({ responseHeaders }: OnHeadersReceivedListenerDetails) =>
  Object.entries(responseHeaders ?? {});

/** A drawing (SVG), or a row of pictures that replace each other, drawings among them. */
const mayFreeze = (details: OnHeadersReceivedListenerDetails) =>
  details.resourceType === 'image' &&
  headersOf(details).some(
    ([name, values]) => name.toLowerCase() === 'content-type' && /svg|multipart/i.test(`${values}`),
  );

/** What feeds name, unlike the chat services that the learner chooses. */
const isOfStrangers = ({ resourceType }: OnHeadersReceivedListenerDetails) =>
  resourceType === 'image' || resourceType === 'media';

/**
 * Looks at what other servers answer to our pages. One page may read all of it: many chat services
 * let no page at all read theirs, and refuse the question that a browser asks before it sends a key.
 */
export function checkSiteAnswers(
  session: Session,
  isReader: (webContentsId?: number) => boolean,
  isFromInside: (answer: { readonly url: string }) => boolean,
) {
  // A session has one listener for all answers.
  session.webRequest.onHeadersReceived(
    { urls: ['http://*/*', 'https://*/*'] },
    (details, answer) => {
      // Pages get drawings from the host, which has looked at them.
      if (mayFreeze(details)) return answer({ cancel: true });
      if (isOfStrangers(details) && isFromInside(details)) return answer({ cancel: true });
      if (!isReader(details.webContentsId) || !MAY_HAVE_KEY.test(details.url)) return answer({});
      const kept = headersOf(details).filter(
        ([name]) => !name.toLowerCase().startsWith('access-control-'),
      );
      answer({
        responseHeaders: { ...Object.fromEntries(kept), ...OPEN },
        ...(details.method === 'OPTIONS' && { statusLine: 'HTTP/1.1 204 No Content' }),
      });
    },
  );
}
