// Carries messages between one page and the host, and turns the addresses in them.
import { randomUUID } from 'node:crypto';
import { fromBrowser, toPage } from './addresses';
import type { DevToolsSession } from './devtools';
import type { PageFrames, WebFrame } from './pageFrames';
import { pageScript } from './pageScript';
import type { HostMessage, PageMessage, PageQuestion } from './pageSide';
import { answerQuestions, QUESTION_PATH } from './schemeServer';
import { decodeValue, encodeValue, hostBase64 } from './wire';

const BINDING = '__chromiumDesktop';
const INBOX = 'chromium-desktop';

/** Calls what the page's end has left under its two symbols. */
const DELIVER = `function (text) { globalThis[Symbol.for('${INBOX}')]?.(text); }`;

export interface PageMessages {
  send(message: HostMessage): void;
  close(): void;
}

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
  const toText = (value: unknown) => toPage(encodeValue(value, hostBase64), frames.main.url);
  const toValue = (text: string) => decodeValue(fromBrowser(text), hostBase64);
  const stopAnswering = answerQuestions(key, (question) =>
    toText(deps.answer(toValue(question) as PageQuestion)),
  );
  const fileMark = new RegExp(`<file ${key} (\\d+)>`, 'g');

  /** The page cannot know where a dropped file lies; the browser tells the host. */
  const pathOfFile = async (contextId: number, index: string): Promise<string> => {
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
    return JSON.stringify(JSON.parse(text), (_name, value: unknown) => {
      if (Array.isArray(value)) return value.filter((item) => paths.get(item) !== '');
      return typeof value === 'string' ? (paths.get(value) ?? value) : value;
    });
  };

  session.on('Runtime.bindingCalled', async ({ name, payload, executionContextId }) => {
    if (name !== BINDING) return;
    const frame = frames.ofContext(executionContextId);
    const text = payload.includes(`<file ${key} `)
      ? await withFilePaths(payload, executionContextId)
      : payload;
    deps.hear(toValue(text) as PageMessage, frame);
  });

  const source = pageScript(
    {
      binding: BINDING,
      inbox: INBOX,
      questionPath: `${QUESTION_PATH}${key}`,
      fileMark: `<file ${key} `,
      argv: [process.execPath, ...deps.additionalArguments],
      platform: process.platform,
      versions: process.versions,
      isForeign: deps.isForeign,
    },
    deps.preload,
  );
  session.tell('Runtime.addBinding', { name: BINDING });
  await session.send('Page.addScriptToEvaluateOnNewDocument', { source });

  return {
    send(message) {
      const executionContextId = frames.mainContext();
      if (executionContextId === undefined) return;
      session.tell('Runtime.callFunctionOn', {
        executionContextId,
        functionDeclaration: DELIVER,
        arguments: [{ value: toText(message) }],
      });
    },
    close: stopAnswering,
  };
}
