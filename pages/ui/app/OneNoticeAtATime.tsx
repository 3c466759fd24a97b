import { useState } from 'react';
import type { WritableObservable } from '../../../src/state/observable';
import {
  type AccountScreens,
  type AccountStore,
  SIGNED_OUT_ELSEWHERE,
  unmergedText,
} from '../account';
import { Toast, useObservable } from '../kit';
import { UpdateNotices, type Updates } from '../updates';

interface OneNoticeAtATimeProps {
  readonly account: AccountStore;
  readonly accountScreens: Pick<AccountScreens, 'openLogin' | 'openAccount'>;
  readonly isStudying: boolean;
  /** What a page or a command has to say, or nothing. */
  readonly notice: WritableObservable<string | null>;
  readonly updates: Updates;
  /** The window's bar tells how an update stands. */
  readonly hasTopBar: boolean;
}

/**
 * Which notice shows over the page: a lost sign-in first, then what the page has to say, then new versions,
 * then records that are in no account yet.
 */
export function OneNoticeAtATime(props: OneNoticeAtATimeProps) {
  const { account, accountScreens, isStudying, notice, updates, hasTopBar } = props;
  const isSignedOutElsewhere = useObservable(account, (state) => state.isSignedOutElsewhere);
  const sync = useObservable(account, (state) => state.sync);
  const told = useObservable(notice);
  const hasUpdateNotice = useObservable(
    updates,
    ({ step, isAsked, mustUpdate, updated }) =>
      mustUpdate !== null || updated !== null || (!hasTopBar && isAsked && step !== null),
  );
  const [isMergeHidden, setIsMergeHidden] = useState(false);

  if (isSignedOutElsewhere) {
    return (
      <Toast
        text={SIGNED_OUT_ELSEWHERE}
        action={{ label: '登录', run: accountScreens.openLogin }}
        onClose={account.dismissNotice}
      />
    );
  }
  if (told !== null) return <Toast text={told} onClose={() => notice.set(null)} />;
  if (hasUpdateNotice) return <UpdateNotices updates={updates} hasTopBar={hasTopBar} />;
  if (!isStudying || isMergeHidden || sync?.state !== 'needs-merge') return null;
  return (
    <Toast
      text={unmergedText(sync.localCount)}
      action={{ label: '去设置', run: accountScreens.openAccount }}
      onClose={() => setIsMergeHidden(true)}
    />
  );
}
