import type { MessageSender } from '../../src/platform/browser/runtime';

export type RequestRecord = Readonly<Record<string, unknown>>;
type RequestHandler = (request: RequestRecord, sender: MessageSender) => unknown;
/** Handlers by request type. A handler that fails makes the sender's request fail with its text. */
export type RequestTable = Readonly<Record<string, RequestHandler>>;

export const PAGE_ONLY_ERROR = { error: '此操作只能在插件页面里进行' };
export const BAD_REQUEST = { error: '请求格式不对' };

/** Whether one of the application's own pages asks. */
export const isExtensionPage = (sender: MessageSender) =>
  sender.id === browser.runtime.id && sender.url.startsWith(browser.runtime.getURL(''));

/** Answers the requests of this application that the table knows; others are left alone. */
export function routeMessages(table: RequestTable): void {
  browser.runtime.onMessage.addListener((message, sender, sendResponse) => {
    const request = message as RequestRecord | undefined;
    const type = request?.type;
    if (sender.id !== browser.runtime.id || typeof type !== 'string') return undefined;
    const handler = Object.hasOwn(table, type) ? table[type] : undefined;
    if (!request || !handler) return undefined;
    const answer = async () => handler(request, sender);
    answer().then(sendResponse, (cause: unknown) =>
      sendResponse({ error: cause instanceof Error ? cause.message : String(cause) }),
    );
    return true;
  });
}
