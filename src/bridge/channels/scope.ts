import { call } from '../channel';

export interface ScopeInfo {
  readonly id: string;
  readonly signedOutAt: number | null;
  readonly expiredAt: number | null;
  /** It was left with something that no account has. */
  readonly hasUnsent?: true;
}

export interface ScopeSwitch {
  /** Deletes the data that is left. */
  readonly discardCurrent?: boolean;
  /** Whether no account has some of the data that is left. */
  readonly hasUnsent?: boolean;
}

/** Answered to the background page alone. Switching the live scope relaunches the application. */
export const scope = {
  live: call<[], string | null>('scope:live'),
  adopt: call<[id: string]>('scope:adopt'),
  activate: call<[id: string, now: number, options: ScopeSwitch]>('scope:activate'),
  rename: call<[oldId: string, newId: string]>('scope:rename'),
  /** Adds the open data to another account's. */
  addTo: call<[id: string]>('scope:addTo'),
  drop: call<[id: string]>('scope:drop'),
  list: call<[], readonly ScopeInfo[]>('scope:list'),
  expire: call<[id: string, now: number]>('scope:expire'),
  hasPersonalData: call<[], boolean>('scope:hasPersonalData'),
};
