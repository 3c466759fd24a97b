import type { AccountStore } from './accountStore';
import { useOperation } from './useOperation';

/** Asks the service once more for somebody whose sign-in it has not confirmed. */
export function useRecheck(account: Pick<AccountStore, 'recheck'>) {
  const { isBusy, error, run } = useOperation();
  async function ask() {
    if (!(await account.recheck())) throw new Error();
  }
  const recheck = () => run(ask, () => '还是连不上 Tessaline 的服务器，稍后再试');
  return { isBusy, error, recheck };
}
