import type { Session } from 'electron';

/** Encrypted, or on this machine: the addresses that a user's key may be sent to. */
const ADDRESSES = ['https://*/*', 'http://localhost/*', 'http://127.0.0.1/*'];

/** Everything but credentials, which no request of the page carries. */
const OPEN = {
  'Access-Control-Allow-Origin': ['*'],
  'Access-Control-Allow-Methods': ['*'],
  'Access-Control-Allow-Headers': ['*, Authorization'],
  'Access-Control-Expose-Headers': ['*'],
};

/**
 * Lets one page read the answers of every server. Many chat services let no page at all read
 * theirs, and refuse the question that a browser asks before it sends a key.
 */
export function openAnswersTo(session: Session, isReader: (webContentsId?: number) => boolean) {
  session.webRequest.onHeadersReceived({ urls: ADDRESSES }, (details, answer) => {
    if (!isReader(details.webContentsId)) return answer({});
    const kept = Object.entries(details.responseHeaders ?? {}).filter(
      ([name]) => !name.toLowerCase().startsWith('access-control-'),
    );
    answer({
      responseHeaders: { ...Object.fromEntries(kept), ...OPEN },
      ...(details.method === 'OPTIONS' && { statusLine: 'HTTP/1.1 204 No Content' }),
    });
  });
}
