import { call, lastingEvent } from '../channel';

/** Answered to the background page alone. */
export const vault = {
  get: call<[name: string], unknown>('vault:get'),
  set: call<[name: string, value: unknown]>('vault:set'),
  /** Whether there is an entry that the system does not open now. `get` answers null for it. */
  isLocked: call<[name: string], boolean>('vault:isLocked'),
  /** The system's credential encryption cannot be used and a write was refused. */
  onFailed: lastingEvent('vault:failed'),
};
