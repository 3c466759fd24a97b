import type { Bridge } from '../bridge/channels';
import { RUNTIME_ID, type RuntimeDelivery } from '../bridge/relayedRequests';
import { createEventHub, type EventHub } from './eventHub';

export interface MessageSender {
  readonly id: string;
  readonly url: string;
}

export type SendResponse = (value?: unknown) => void;

/** Returns true to answer later; any other result ends the exchange when all listeners have run. */
export type MessageListener = (
  message: unknown,
  sender: MessageSender,
  sendResponse: SendResponse,
) => unknown;

export interface ShimManifest {
  readonly name: string;
  readonly version: string;
  readonly tessaline_client: 'win' | 'linux' | 'mac';
  readonly tessaline_dev: boolean;
}

export interface PageRuntime {
  readonly id: string;
  getURL(path: string): string;
  getManifest(): ShimManifest;
  /** Present and absent: whoever tests for it must find no such operation. */
  readonly getContexts: undefined;
  /** Asks the other page. Fails with the relay's own text when no answer comes. */
  sendMessage(message?: unknown): Promise<unknown>;
  /** Hears every answer to this page's own requests, for the life of the page. */
  onReply(observer: (message: unknown, answer: unknown) => void): void;
  readonly onMessage: EventHub<Parameters<MessageListener>>;
  /** Both start events come at every start of the background page, this one first. */
  readonly onInstalled: EventHub<[details: { readonly reason: 'install' | 'update' }]>;
  readonly onStartup: EventHub<[]>;
  readonly onUpdateAvailable: EventHub<[]>;
  setUninstallURL(address: string): Promise<void>;
}

const BASE_ADDRESS = 'app://ui/';

const clientOf = (platform: string) =>
  platform === 'win32' ? 'win' : platform === 'linux' ? 'linux' : 'mac';

const toBody = (value: unknown): string | undefined => JSON.stringify(value);
const fromBody = (body: string | undefined): unknown =>
  body === undefined ? undefined : JSON.parse(body);

export function createRuntimeShim(deps: {
  readonly relay: Bridge['runtime'];
  readonly isFirstRun: () => Promise<boolean>;
  readonly platform: string;
  readonly dev: boolean;
  readonly version: string;
}): PageRuntime {
  const { relay } = deps;
  const onMessage = createEventHub<Parameters<MessageListener>>('[Tessaline] 消息监听器出错：');
  const onInstalled = createEventHub<[details: { reason: 'install' | 'update' }]>();
  const onStartup = createEventHub();
  const replies = createEventHub<[message: unknown, answer: unknown]>();

  relay.onMessage(({ id, body, sender }: RuntimeDelivery) => {
    let isAnswered = false;
    const sendResponse: SendResponse = (value) => {
      if (isAnswered) return;
      isAnswered = true;
      relay.reply(id, toBody(value));
    };
    const results = onMessage.emit(
      fromBody(body),
      { id: sender.id, url: sender.url },
      sendResponse,
    );
    if (!results.includes(true)) sendResponse();
  });

  relay.onStarted(async () => {
    const isFirst = await deps.isFirstRun().catch(() => false);
    onInstalled.emit({ reason: isFirst ? 'install' : 'update' });
    onStartup.emit();
  });

  return {
    id: RUNTIME_ID,
    getURL: (path) => new URL(path, BASE_ADDRESS).href,
    getManifest: () => ({
      name: 'Tessaline',
      version: deps.version,
      tessaline_client: clientOf(deps.platform),
      tessaline_dev: deps.dev,
    }),
    getContexts: undefined,
    async sendMessage(message) {
      const result = await relay.send(toBody(message));
      const answer = result.ok ? fromBody(result.body) : { error: result.error };
      replies.emit(message, answer);
      if (!result.ok) throw new Error(result.error);
      return answer;
    },
    onReply: replies.addListener,
    onMessage,
    onInstalled,
    onStartup,
    onUpdateAvailable: createEventHub(),
    setUninstallURL: async () => {},
  };
}
