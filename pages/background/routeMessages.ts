import {
  type Askers,
  areFieldsRight,
  type BackgroundRequest,
  type Instead,
  type ReceivedFields,
} from '../../src/background/request';
import { DESKTOP_MAIN_URL } from '../../src/bridge/relayedRequests';
import type { MessageListener, MessageSender } from '../../src/browser/runtime';
import { isRecord } from '../../src/outsideData/checks';
import { messageOf } from '../../src/outsideData/messageOf';

type RequestRecord = Readonly<Record<string, unknown>>;
type RequestHandler = (request: RequestRecord, sender: MessageSender) => unknown;
/** Handlers by request type. A handler that fails makes the sender's request fail with its text. */
export type Answers = Readonly<Record<string, RequestHandler>>;

export const BAD_REQUEST = { error: '请求格式不对' };

/** Whether one of the application's own pages asks. */
export const isExtensionPage = (sender: MessageSender) =>
  sender.id === browser.runtime.id && sender.url.startsWith(browser.runtime.getURL(''));

/** Whether the host itself asks. No page can have its address. */
const isHost = (sender: MessageSender) =>
  sender.id === browser.runtime.id && sender.url === DESKTOP_MAIN_URL;

type Answered<Reply> = unknown extends Reply ? unknown : Reply | Instead;

type Handlers<Table> = {
  readonly [Name in keyof Table]: Table[Name] extends BackgroundRequest<infer Checks, infer Reply>
    ? (
        fields: ReceivedFields<Checks>,
        sender: MessageSender,
      ) => Answered<Reply> | Promise<Answered<Reply>>
    : never;
};

const IS_ASKER: Readonly<Record<Askers, (sender: MessageSender) => boolean>> = {
  anyone: () => true,
  pages: isExtensionPage,
  host: isHost,
};

/** Answers the requests of a table. Who may not ask is refused before anything else is looked at. */
export function answersTo<Table extends Readonly<Record<string, BackgroundRequest>>>(
  table: Table,
  handlers: Handlers<Table>,
): Answers;
export function answersTo(
  table: Readonly<Record<string, BackgroundRequest>>,
  handlers: Answers,
): Answers {
  const rows = Object.entries(table).map(([name, { type, checks, askers, refusal }]) => {
    const answer: RequestHandler = (request, sender) => {
      if (!IS_ASKER[askers](sender)) return { error: refusal };
      return areFieldsRight(checks, request) ? handlers[name]?.(request, sender) : BAD_REQUEST;
    };
    return [type, answer] as const;
  });
  return Object.fromEntries(rows);
}

/**
 * Hears every request. A listener answers with a promise, or with nothing to leave the request to
 * the others. Returns its undo.
 */
function listenMessages(
  listener: (request: unknown, sender: MessageSender) => Promise<unknown> | undefined,
): () => void {
  const hear: MessageListener = (message, sender, sendResponse) => {
    const answer = listener(message, sender);
    answer?.then(sendResponse, (cause: unknown) => sendResponse({ error: messageOf(cause) }));
    return answer !== undefined;
  };
  browser.runtime.onMessage.addListener(hear);
  return () => browser.runtime.onMessage.removeListener(hear);
}

/** Answers the requests of this application that the table knows; others are left alone. */
export function routeMessages(table: Answers): void {
  listenMessages((request, sender) => {
    if (sender.id !== browser.runtime.id || !isRecord(request)) return undefined;
    const { type } = request;
    const handler =
      typeof type === 'string' && Object.hasOwn(table, type) ? table[type] : undefined;
    return handler && (async () => handler(request, sender))();
  });
}
