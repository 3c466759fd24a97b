import type { OnHeadersReceivedListenerDetails, Session } from 'electron';
import { decodeDocument } from '../../src/textEncoding';

/** Encrypted, or on this machine: the addresses that a user's key may be sent to. */
const MAY_HAVE_KEY = /^(?:https:|http:\/\/(?:localhost|127\.0\.0\.1)[:/])/;

/** Everything but credentials, which no request of the page carries. */
const OPEN = {
  'Access-Control-Allow-Origin': ['*'],
  'Access-Control-Allow-Methods': ['*'],
  'Access-Control-Allow-Headers': ['*, Authorization'],
  'Access-Control-Expose-Headers': ['*'],
};

const MOST_DRAWING_BYTES = 2 * 1024 * 1024;
const DRAWING_MS = 15_000;

const headersOf = ({ responseHeaders }: OnHeadersReceivedListenerDetails) =>
  Object.entries(responseHeaders ?? {});

const isPicture = (details: OnHeadersReceivedListenerDetails, type: RegExp) =>
  details.resourceType === 'image' &&
  headersOf(details).some(
    ([name, values]) => name.toLowerCase() === 'content-type' && type.test(`${values}`),
  );

/** Loads a drawing before the page does, which would freeze over a hostile one. */
async function loadDrawing(session: Session, address: string): Promise<string> {
  // Around the cache, where the page's own request waits for this one.
  const answer = await session.fetch(address, {
    cache: 'no-store',
    credentials: 'omit',
    redirect: 'error',
    signal: AbortSignal.timeout(DRAWING_MS),
  });
  const chunks: Uint8Array[] = [];
  let bytes = 0;
  for await (const chunk of answer.body ?? []) {
    bytes += chunk.length;
    if (bytes > MOST_DRAWING_BYTES) throw new Error('Too large a drawing');
    chunks.push(chunk);
  }
  return decodeDocument(Buffer.concat(chunks));
}

/**
 * Looks at what other servers answer to our pages. One page may read all of it: many chat services
 * let no page at all read theirs, and refuse the question that a browser asks before it sends a key.
 */
export function checkSiteAnswers(
  session: Session,
  isReader: (webContentsId?: number) => boolean,
  isPlainDrawing: (svg: string) => Promise<boolean>,
) {
  // A session has one listener for all answers.
  session.webRequest.onHeadersReceived(
    { urls: ['http://*/*', 'https://*/*'] },
    (details, answer) => {
      // A row of pictures that replace each other, drawings among them.
      if (isPicture(details, /multipart/i)) return answer({ cancel: true });
      if (isPicture(details, /svg/i)) {
        loadDrawing(session, details.url)
          .then(isPlainDrawing)
          .catch(() => false)
          .then((isShown) => answer({ cancel: !isShown }));
        return;
      }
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
