import { BrowserWindow, type IpcMain, type WebContents } from 'electron';
import type { CallChannel, EventChannel, SendChannel } from '../src/bridge/channel';
import { type ChannelSender, isTrusted } from './ipcGuard';

/** The host's end of the channels; `ipcMain` fits. */
export type HostIpc = Pick<IpcMain, 'handle' | 'on' | 'removeHandler' | 'removeListener'>;

type MaybePromise<T> = T | Promise<T>;

interface CallRule<Args> {
  /** Who may call; as a rule our own pages. */
  readonly accepts?: (sender: ChannelSender) => boolean;
  /** Checks what arrived; null refuses the call. Channels without arguments leave it out. */
  readonly read?: (args: readonly unknown[]) => Args | null;
  readonly untrusted?: string;
  readonly malformed?: string;
}

const familyOf = (channel: string) => channel.slice(0, channel.indexOf(':'));

/** Answers a two-way call. What `run` raises reaches the page with its bare text. */
export function answerCall<Args extends readonly unknown[], Result>(
  ipc: HostIpc,
  channel: CallChannel<Args, Result>,
  rule: CallRule<Args>,
  run: (args: Args, sender: ChannelSender) => MaybePromise<Result>,
): void {
  const family = familyOf(channel.name);
  const { accepts = isTrusted, read = () => [] as unknown as Args } = rule;
  ipc.handle(channel.name, async (event, ...args: unknown[]) => {
    if (!accepts(event)) throw new Error(rule.untrusted ?? `${family}: 来源不受信任`);
    const checked = read(args);
    if (!checked) throw new Error(rule.malformed ?? `${family}: 请求格式不对`);
    return run(checked, event);
  });
}

/** For calls that check their arguments themselves: malformed ones have an answer of their own. */
export const asTheyCame = (args: readonly unknown[]): readonly unknown[] => args;

/** Hears a one-way send. A refused one is dropped without a word. */
export function hearSend<Args extends readonly unknown[]>(
  ipc: HostIpc,
  channel: SendChannel<Args>,
  rule: Pick<CallRule<Args>, 'accepts' | 'read'>,
  run: (args: Args, sender: ChannelSender) => void,
): void {
  const { accepts = isTrusted, read = () => [] as unknown as Args } = rule;
  ipc.on(channel.name, (event, ...args: unknown[]) => {
    const checked = accepts(event) ? read(args) : null;
    if (checked) run(checked, event);
  });
}

/** Tells one page; a page that is gone hears nothing. */
export function tellPage<Args extends readonly unknown[]>(
  page: WebContents | null | undefined,
  channel: EventChannel<Args, boolean>,
  ...args: Args
): void {
  if (page && !page.isDestroyed()) page.send(channel.name, ...args);
}

/** Tells every window of the application. */
export function tellWindows<Args extends readonly unknown[]>(
  channel: EventChannel<Args, boolean>,
  ...args: Args
): void {
  for (const window of BrowserWindow.getAllWindows()) {
    if (!window.isDestroyed()) tellPage(window.webContents, channel, ...args);
  }
}
