/*
 * Draws a retry button that asks the account store for another check through useRecheck, is off
 * while the check runs, and shows the failure underneath; the caller's ref reaches the button
 * itself.
 */
import type { Ref } from 'react';
import { Button } from '../../kit';
import { Alert } from '../Alert';
import type { AccountStore } from '../accountStore';
import { useRecheck } from '../useRecheck';

interface RecheckButtonProps {
  readonly account: Pick<AccountStore, 'recheck'>;
  readonly ref: Ref<HTMLButtonElement>;
}

/** For somebody whose sign-in the service has not confirmed for long. */
export function RecheckButton({ account, ref }: RecheckButtonProps) {
  const { isBusy, error, recheck } = useRecheck(account);
  return (
    <>
      <Button ref={ref} kind="primary" size="large" isOff={isBusy} onClick={recheck}>
        重试
      </Button>
      <Alert text={error} />
    </>
  );
}
