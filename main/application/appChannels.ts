/*
 * Connects the application's own channels to the functions and values handed in as dependencies.
 * Calls that need a result go through createAnswer or answerCall; one-way messages go through
 * createHear or hearSend. Arguments are checked or converted before a dependency sees them, and
 * the one state held here is the pending update notice.
 */
import type { App, BrowserWindow, Shell } from 'electron';
import { app as channels, type UpdatedNotice } from '../../src/bridge/channels/app';
import { isRecord, isText } from '../../src/outsideData/checks';
import { deployment } from '../../src/settings/serversAndAddresses';
import {
  answerCall,
  createAnswer,
  createHear,
  type HostIpc,
  hearSend,
} from '../bridge/hostChannels';
import { type NativeAuth, signInNatively } from './signInSheet';

/** The calls that stand on the bridge object itself. */
export function registerAppChannels(
  ipc: HostIpc,
  deps: {
    readonly app: Pick<App, 'getVersion' | 'isPackaged'>;
    readonly shell: Pick<Shell, 'openPath' | 'openExternal'>;
    /** Of pages that came without an installer. */
    readonly interfaceLabel: () => string | null;
    readonly noticesFile: string;
    readonly window: () => BrowserWindow | null;
    readonly nativeAuth: NativeAuth | null;
    readonly openPage: (address: string) => void;
    readonly toFront: () => void;
    readonly keepAwake: (on: boolean) => void;
    readonly keepWaiting: (things: readonly string[]) => void;
    readonly onMenuState: (state: Readonly<Record<string, unknown>>) => void;
    readonly updatedNotice: UpdatedNotice | null;
  },
): void {
  const { app, shell } = deps;
  // Held in a variable so that it can be handed out once; later asks get null.
  let notice = deps.updatedNotice;

  const answer = createAnswer(ipc);
  answer(channels.appVersion, [], () => {
    if (!app.isPackaged) return '开发版';
    const label = deps.interfaceLabel();
    // Version 1.2.0 with the label "abc" reads "1.2.0 · abc".
    return label === null ? app.getVersion() : `${app.getVersion()} · ${label}`;
  });
  answer(channels.openNotices, [], async () => {
    // Electron's openPath does not reject when opening fails. It resolves to an error text, which
    // has to be thrown for the page's call to fail.
    const problem = await shell.openPath(deps.noticesFile);
    if (problem) throw new Error(problem);
  });
  answer(channels.feedback, [], () => shell.openExternal(`mailto:${deployment.supportAddress}`));
  // Any value passes the read step, because signInNatively takes it as unknown and answers
  // 'unavailable' when it is not a string.
  answerCall(
    ipc,
    channels.nativeAuth,
    { untrusted: 'app: 来源不受信任', read: ([url]) => [url as string] },
    ([url]) => signInNatively(url, deps.nativeAuth, deps.window()),
  );
  answer(channels.updatePending, [], () => {
    const told = notice;
    notice = null;
    return told;
  });

  const hear = createHear(ipc);
  hear(channels.openPage, [isText], deps.openPage);
  hear(channels.toFront, [], deps.toFront);
  hear(channels.setMenu, [isRecord], deps.onMenuState);
  // Anything but a literal true switches off, so a malformed message cannot keep the display
  // awake.
  const readSwitch = ([on]: readonly unknown[]): [boolean] => [on === true];
  hearSend(ipc, channels.keepAwake, { read: readSwitch }, ([on]) => deps.keepAwake(on));
  // Entries that are not texts are dropped one by one, while an argument that is no list gives
  // null instead of arguments.
  const readTexts = ([texts]: readonly unknown[]): [string[]] | null =>
    Array.isArray(texts) ? [texts.filter(isText)] : null;
  hearSend(ipc, channels.keepWaiting, { read: readTexts }, ([things]) => deps.keepWaiting(things));
}
