import { createObservable, type Observable } from '../../../../src/state/observable';
import type { AccountState } from '../accountState';

/** Whether somebody is signed in. Until that is known, nobody is bothered about it. */
export function watchSignedIn(account: Observable<AccountState>): Observable<boolean> {
  const isSignedIn = createObservable(true);
  function follow() {
    const state = account.get().view?.state;
    isSignedIn.set(state !== 'signed-out' && state !== 'expired');
  }
  account.subscribe(follow);
  follow();
  return isSignedIn;
}
