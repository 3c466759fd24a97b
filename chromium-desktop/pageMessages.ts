// Carries messages between one page and the host, and turns the addresses in them.
import { randomUUID } from 'node:crypto';
import { fromBrowser, toPage } from './addresses';
import type { DevToolsSession } from './devtools';
import { playedPlatform } from './options';
import type { PageFrames, WebFrame } from './pageFrames';
import { mainWorldScript, pageScript } from './pageScript';
import type { HostMessage, PageMessage, PageQuestion } from './pageSide';
import { openDesk, PARCEL_PATH, QUESTION_PATH } from './schemeServer';
import { joinParcel, type Packed, packValue, splitParcel, unpackValue } from './wire';

const BINDING = '__chromiumDesktop';
/** Where the host's scripts live in the sites of others, which can't see them there. */
export const WORLD = 'host';
const INBOX = 'chromium-desktop';

/** Calls what the page's end has left under its two symbols. */
const DELIVER = `function (text) { globalThis[Symbol.for('${INBOX}')]?.(text); }`;

/**
 * Counted in string units, not bytes. A text of exactly this length still goes directly.
 */
const LONGEST_TEXT = 50_000;

export interface PageMessages {
  send(message: HostMessage): void;
  close(): void;
}

/**
 * Pages reach the host in three ways: binding calls for messages, the desk's questions for answers
 * at once, and the desk's parcels for messages with blobs. The scripts are registered for new
 * documents only, so await this before navigating to the page that needs them.
 */
export async function connectPage(deps: {
  readonly session: DevToolsSession;
  readonly frames: PageFrames;
  readonly preload: string | undefined;
  readonly additionalArguments: readonly string[];
  readonly hear: (message: PageMessage, frame: WebFrame | null) => void;
  readonly answer: (question: PageQuestion) => unknown;
  readonly isForeign: boolean;
}): Promise<PageMessages> {
  const { session, frames } = deps;
  const key = randomUUID();
  // Only this key goes into the script for the site's own world; paths and file marks are built
  // from the other one.
  const worldKey = randomUUID();
  const parcels = new Map<string, Uint8Array>();
  let lastParcel = 0;

  // The main frame's address is read at each call, so pack a message when it is sent, not earlier.
  const pack = (value: unknown): Packed => {
    const { text, blobs } = packValue(value);
    return { text: toPage(text, frames.main.url), blobs };
  };
  const closeDesk = openDesk(key, {
    answer: (question) =>
      pack(deps.answer(unpackValue(fromBrowser(question), null) as PageQuestion)).text,
    // Each parcel can be fetched once. Deleting it here frees its bytes, and a second request gets
    // undefined.
    takeParcel(id) {
      const parcel = parcels.get(id);
      parcels.delete(id);
      return parcel;
    },
    receiveParcel(parcel) {
      const { text, blobs } = splitParcel(parcel);
      deps.hear(unpackValue(fromBrowser(text), blobs) as PageMessage, frames.main);
    },
  });
  // A new document never asks for what was sent to the one before it.
  session.on('Page.frameNavigated', ({ frame }) => {
    // Frames inside the page may navigate without touching parcels still meant for the main
    // document. The counter is not reset, so no number is used twice.
    if (frames.isMain(frame.id)) parcels.clear();
  });
  // matchAll throws without the g flag. The key is a UUID, so nothing in it needs escaping.
  const fileMark = new RegExp(`<file ${key} (\\d+)>`, 'g');

  /** The page cannot know where a dropped file lies; the browser tells the host. */
  const pathOfFile = async (contextId: number, index: string): Promise<string> => {
    // The result is asked for as a handle, not by value, because DOM.getFileInfo needs an
    // objectId. An index that holds no object yields an empty path.
    const { result } = await session.send('Runtime.evaluate', {
      contextId,
      expression: `globalThis[Symbol.for('${INBOX}-files')][${index}]`,
    });
    if (!result.objectId) return '';
    const { path } = await session.send('DOM.getFileInfo', { objectId: result.objectId });
    return path;
  };

  /** Replaces the marks of files by their paths. A list of files leaves out those without one. */
  const withFilePaths = async (text: string, contextId: number): Promise<string> => {
    const paths = new Map<string, string>();
    for (const [mark, index] of text.matchAll(fileMark)) {
      paths.set(mark, await pathOfFile(contextId, index as string).catch(() => ''));
    }
    // JSON is parsed and written again so that quotes and backslashes in paths get escaped. The
    // replacer sees an array before its elements, so the filter still meets the marks: if mark 0
    // has the path /tmp/a and mark 1 has none, a list of both becomes ["/tmp/a"]. Outside a list,
    // a mark without a path becomes an empty string.
    return JSON.stringify(JSON.parse(text), (_name, value: unknown) => {
      if (Array.isArray(value)) return value.filter((item) => paths.get(item) !== '');
      return typeof value === 'string' ? (paths.get(value) ?? value) : value;
    });
  };

  session.on('Runtime.bindingCalled', async ({ name, payload, executionContextId }) => {
    if (name !== BINDING) return;
    // Looked up before the wait for file paths, during which the context may be destroyed and its
    // frame no longer be found.
    const frame = frames.ofContext(executionContextId);
    const text = payload.includes(`<file ${key} `)
      ? await withFilePaths(payload, executionContextId)
      : payload;
    deps.hear(unpackValue(fromBrowser(text), null) as PageMessage, frame);
  });

  const source = pageScript(
    {
      binding: BINDING,
      inbox: INBOX,
      questionPath: `${QUESTION_PATH}${key}`,
      parcelPath: `${PARCEL_PATH}${key}/`,
      fileMark: `<file ${key} `,
      argv: [process.execPath, ...deps.additionalArguments],
      platform: playedPlatform,
      versions: process.versions,
      isForeign: deps.isForeign,
      worldKey,
    },
    deps.preload,
  );
  // In a foreign site the binding and the script must name the same world, or the script would not
  // find the binding. Elsewhere both live in the page's own world.
  const [binding, script] = deps.isForeign
    ? [{ executionContextName: WORLD }, { worldName: WORLD }]
    : [{}, {}];
  session.tell('Runtime.addBinding', { name: BINDING, ...binding });
  if (deps.isForeign) {
    const other = mainWorldScript({ key: worldKey });
    await session.send('Page.addScriptToEvaluateOnNewDocument', { source: other });
  }
  await session.send('Page.addScriptToEvaluateOnNewDocument', { source, ...script });

  return {
    send(message) {
      // Before the main frame has a live script context there is nobody to deliver to, and the
      // message is dropped.
      const executionContextId = frames.mainContext();
      if (executionContextId === undefined) return;
      const packed = pack(message);
      let value = packed.text;
      // The usual way takes seconds for megabytes, and the server no time.
      if (!deps.isForeign && (packed.blobs.length > 0 || value.length > LONGEST_TEXT)) {
        lastParcel += 1;
        // Stored before the call goes out, since the page may ask for it at once. The first parcel
        // travels as "#1", and the page fetches its bytes from the desk under "1".
        parcels.set(String(lastParcel), joinParcel(packed));
        value = `#${lastParcel}`;
      }
      session.tell('Runtime.callFunctionOn', {
        executionContextId,
        functionDeclaration: DELIVER,
        arguments: [{ value }],
      });
    },
    close: closeDesk,
  };
}
