import { BrowserWindow, type IpcMain, type WebContents } from 'electron';
import type { CallChannel, EventChannel, SendChannel } from '../../src/bridge/channel';
import { type ChannelSender, isTrusted } from '../guards/ipcGuard';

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

type Check<T> = (value: unknown) => value is T;
/** One for each argument. */
type Checks<Args extends readonly unknown[]> = { readonly [At in keyof Args]: Check<Args[At]> };

/** Reads arguments that can be checked one by one. */
export const readEach =
  <Args extends readonly unknown[]>(checks: Checks<Args>) =>
  (args: readonly unknown[]): Args | null =>
    checks.every((check, at) => (check as Check<unknown>)(args[at]))
      ? (args.slice(0, checks.length) as unknown as Args)
      : null;

export type Answer = <Args extends readonly unknown[], Result>(
  channel: CallChannel<Args, Result>,
  checks: Checks<NoInfer<Args>>,
  run: (...args: NoInfer<Args>) => MaybePromise<Result>,
) => void;

/** Answers calls whose arguments can be checked one by one. */
export const createAnswer =
  (ipc: HostIpc, rule: Omit<CallRule<never>, 'read'> = {}): Answer =>
  (channel, checks, run) =>
    answerCall(ipc, channel, { ...rule, read: readEach(checks) }, (args) => run(...args));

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

type Hear = <Args extends readonly unknown[]>(
  channel: SendChannel<Args>,
  checks: Checks<NoInfer<Args>>,
  run: (...args: NoInfer<Args>) => void,
) => void;

/** Hears sends whose arguments can be checked one by one. */
export const createHear =
  (ipc: HostIpc, rule: Pick<CallRule<never>, 'accepts'> = {}): Hear =>
  (channel, checks, run) =>
    hearSend(ipc, channel, { ...rule, read: readEach(checks) }, (args) => run(...args));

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
