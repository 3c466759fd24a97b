/*
 * The rows that show and steer the sync: the question of the first merge, a paused sync, the last
 * run with a button for another, and the switch for lines. Each row runs its store calls through
 * its own useOperation, so its error and busy state stay with it. What is displayed comes from the
 * sync view in the props, not from the outcome of a click.
 */
import { useState } from 'react';
import type { SyncStatusView } from '../../../../src/account/accountReplies';
import { Button, HelpMark, Switch } from '../../kit';
import type { AccountStore } from '../accountStore';
import { LINE_SYNC_TIP, networkErrorText, syncedAtLabel, unmergedText } from '../syncTexts';
import { reasonOf, useOperation } from '../useOperation';
import { Row } from './Row';

interface SyncRowProps {
  readonly account: AccountStore;
  readonly sync: SyncStatusView | null;
}

/**
 * Shared by the merge choice and the line switch: logs the error itself and returns the text for
 * the row.
 */
function describeChange(error: unknown): string {
  console.warn('[Tessaline] 同步设置没改成：', error);
  return `同步设置没改成：${reasonOf(error)}`;
}

/** The question of the first sync, or how the sync gets on. */
export function SyncRows({ account, sync }: SyncRowProps) {
  const { isBusy, error, run } = useOperation();
  // Both answers to the merge question go through here, and so does resuming a paused sync, which
  // sends 'merge'.
  const decide = (choice: 'merge' | 'paused') =>
    run(() => account.decideSync(choice), describeChange);

  if (!sync) return null;
  switch (sync.state) {
    case 'off':
      return null;
    case 'needs-merge':
      return (
        <Row error={error} label={unmergedText(sync.localCount)}>
          <Button size="small" isOff={isBusy} onClick={() => decide('paused')}>
            {sync.legacy ? '不是我的' : '先不同步'}
          </Button>
          <Button size="small" kind="primary" isOff={isBusy} onClick={() => decide('merge')}>
            合并到这个账号
          </Button>
        </Row>
      );
    case 'paused':
      return (
        <Row error={error} label="同步已暂停">
          <Button size="small" isOff={isBusy} onClick={() => decide('merge')}>
            开始同步
          </Button>
        </Row>
      );
    // The remaining states, 'syncing' and 'error' among them, share the row with the last run.
    default:
      return <LastSyncRow account={account} sync={sync} />;
  }
}

function LastSyncRow({ account, sync }: SyncRowProps & { readonly sync: SyncStatusView }) {
  const { isBusy, error, run } = useOperation();
  const [isAsked, setIsAsked] = useState(false);
  // Busy with the click made here, or with a sync the store reports by itself.
  const isSyncing = isBusy || sync.state === 'syncing';
  const hasFailed = sync.state === 'error';
  // Serves two sources: an error thrown by the call, and the message in the sync view when the
  // state is 'error'.
  const describe = (failure: unknown) => `没同步成：${networkErrorText(failure)}`;
  // Whoever asked for it reads at once why it failed.
  const problem = isAsked && !isSyncing && hasFailed ? describe(sync.message) : error;

  // Null means no time is known, shown as a dash. After a failure the row says so in place of the
  // time.
  const syncedAt = sync.lastSyncedAt === null ? '—' : syncedAtLabel(sync.lastSyncedAt);
  return (
    <Row error={problem} label="上次同步">
      <span title={hasFailed ? sync.message : undefined}>{hasFailed ? '没成功' : syncedAt}</span>
      <Button
        size="small"
        isOff={isSyncing}
        onClick={() => {
          // Until the button has been pressed, a failed sync shows only as a short word with a
          // tooltip; from then on the row spells out the reason.
          setIsAsked(true);
          // syncNow is handed over as a bare function, so the store must not rely on `this` in it.
          void run(account.syncNow, describe);
        }}
      >
        {isSyncing ? '同步中…' : '立即同步'}
      </Button>
    </Row>
  );
}

/**
 * Stands apart from SyncRows and is drawn in every state of the sync, even before there is a view.
 */
export function LineSyncRow({ account, sync }: SyncRowProps) {
  const { isBusy, error, run } = useOperation();
  const label = '同步 YouTube 的句子';
  // Without a sync view the switch shows as off and cannot be flipped. Otherwise a flip asks for
  // the opposite, and the position follows once the view changes.
  const isOn = sync?.lines ?? false;
  return (
    <Row
      error={error}
      label={
        <>
          {label}
          <HelpMark label="同步什么" text={LINE_SYNC_TIP} />
        </>
      }
    >
      <Switch
        label={label}
        isOn={isOn}
        isOff={!sync || isBusy}
        onFlip={() => run(() => account.setLinesSync(!isOn), describeChange)}
      />
    </Row>
  );
}
