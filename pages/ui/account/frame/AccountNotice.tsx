import { type ReactNode, useState } from 'react';
import { Toast, useObservable } from '../../kit';
import type { AccountStore } from '../accountStore';
import { unmergedText } from '../syncTexts';
import { SIGNED_OUT_ELSEWHERE } from './awayNotice';

interface AccountNoticeProps {
  readonly account: AccountStore;
  readonly isStudying: boolean;
  readonly onLogin: () => void;
  /** Shows the account among the settings. */
  readonly onAccount: () => void;
  /** What the page itself has to say. */
  readonly children: ReactNode;
}

/** One notice at a time: a lost sign-in first, then the page's own, then records without an account. */
export function AccountNotice(props: AccountNoticeProps) {
  const { account, isStudying, onLogin, onAccount, children } = props;
  const isSignedOutElsewhere = useObservable(account, (state) => state.isSignedOutElsewhere);
  const sync = useObservable(account, (state) => state.sync);
  const [isMergeHidden, setIsMergeHidden] = useState(false);
  if (isSignedOutElsewhere) {
    return (
      <Toast
        text={SIGNED_OUT_ELSEWHERE}
        action={{ label: '登录', run: onLogin }}
        onClose={account.dismissNotice}
      />
    );
  }
  if (children) return children;
  if (!isStudying || isMergeHidden || sync?.state !== 'needs-merge') return null;
  return (
    <Toast
      text={unmergedText(sync.localCount)}
      action={{ label: '去设置', run: onAccount }}
      onClose={() => setIsMergeHidden(true)}
    />
  );
}
