/*
 * Connects the account switch to its IPC channels. All of them share one sender rule, and those
 * with arguments also have a reader that turns untyped values into a checked tuple for the
 * backend. A reader that throws leaves the backend without arguments, so no account changes.
 */
import { scope as channels, type ScopeSwitch } from '../../src/bridge/channels/scope';
import { isRecord } from '../../src/outsideData/checks';
import { answerCall, type HostIpc } from '../bridge/hostChannels';
import type { ChannelSender } from '../guards/ipcGuard';
import type { AccountSwitch } from './accountSwitch';
import { BAD_ID } from './dataOpenedAtStart';
import { isScopeId } from './scopeFolders';

function readId(value: unknown): string {
  // Ids become folder names, and pathOf joins them without a check of its own, so '../x' has to
  // fail here.
  if (!isScopeId(value)) throw new Error(BAD_ID);
  return value;
}

function readTime(value: unknown): number {
  // Nothing is converted: '5', NaN and Infinity all throw. JSON would store NaN as null, which
  // reads back as no time at all.
  if (!Number.isFinite(value)) throw new Error('scope: 时间不对');
  return value as number;
}

const readIds = ([id]: readonly unknown[]): [string] => [readId(id)];

/** Only the background page decides about accounts. */
export function registerScopeIpc(
  ipc: HostIpc,
  backend: AccountSwitch,
  isBackground: (sender: ChannelSender) => boolean,
): void {
  const rule = { accepts: isBackground };
  answerCall(ipc, channels.live, rule, () => backend.live());
  answerCall(ipc, channels.list, rule, () => backend.list());
  answerCall(ipc, channels.hasPersonalData, rule, () => backend.hasPersonalData());
  answerCall(ipc, channels.adopt, { ...rule, read: readIds }, ([id]) => backend.adopt(id));
  answerCall(ipc, channels.addTo, { ...rule, read: readIds }, ([id]) => backend.addTo(id));
  answerCall(ipc, channels.drop, { ...rule, read: readIds }, ([id]) => backend.drop(id));
  answerCall(
    ipc,
    channels.rename,
    { ...rule, read: ([from, to]): [string, string] => [readId(from), readId(to)] },
    ([from, to]) => backend.rename(from, to),
  );
  answerCall(
    ipc,
    channels.expire,
    { ...rule, read: ([id, now]): [string, number] => [readId(id), readTime(now)] },
    ([id, now]) => backend.expire(id, now),
  );
  answerCall(
    ipc,
    channels.activate,
    {
      ...rule,
      // Only a literal true counts, so 1, 'true' or missing options give false. A malformed
      // discardCurrent therefore keeps the folder being left, unless it is the guest's.
      read: ([id, now, options]): [string, number, ScopeSwitch] => [
        readId(id),
        readTime(now),
        {
          discardCurrent: isRecord(options) && options.discardCurrent === true,
          hasUnsent: isRecord(options) && options.hasUnsent === true,
        },
      ],
    },
    ([id, now, options]) => backend.activate(id, now, options),
  );
}
