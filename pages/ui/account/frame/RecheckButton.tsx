import type { Ref } from 'react';
import { Button } from '../../kit';
import { Alert } from '../Alert';
import type { AccountStore } from '../accountStore';
import { useOperation } from '../useOperation';

interface RecheckButtonProps {
  readonly account: Pick<AccountStore, 'recheck'>;
  readonly ref: Ref<HTMLButtonElement>;
}

/** For somebody whose sign-in the service has not confirmed for long. */
export function RecheckButton({ account, ref }: RecheckButtonProps) {
  const { isBusy, error, run } = useOperation();
  async function recheck() {
    if (!(await account.recheck())) throw new Error();
  }
  return (
    <>
      <Button
        ref={ref}
        kind="primary"
        size="large"
        disabled={isBusy}
        onClick={() => run(recheck, () => '还是连不上 Tessaline 的服务器，稍后再试')}
      >
        重试
      </Button>
      <Alert text={error} />
    </>
  );
}
