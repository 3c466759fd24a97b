import type { ScopeInfo } from '../../../src/bridge/channels/scope';
import { DAY_MS } from '../../../src/core/days';

const KEPT_DAYS = 30;

/** Whether the data that an account has left on this machine may wait for its owner. */
export const isSignedOutDataKept = ({ signedOutAt, expiredAt }: ScopeInfo, now: number): boolean =>
  signedOutAt === null || expiredAt !== null || now - signedOutAt <= KEPT_DAYS * DAY_MS;
