import { call } from '../channel';

export interface ScopeInfo {
  readonly id: string;
  readonly signedOutAt: number | null;
  readonly expiredAt: number | null;
}

/** Answered to the service page alone. Switching the live scope relaunches the application. */
export const scope = {
  live: call<[], string | null>('scope:live'),
  adopt: call<[id: string]>('scope:adopt'),
  activate:
    call<[id: string, now: number, options: { readonly discardCurrent?: boolean }]>(
      'scope:activate',
    ),
  rename: call<[oldId: string, newId: string]>('scope:rename'),
  drop: call<[id: string]>('scope:drop'),
  list: call<[], readonly ScopeInfo[]>('scope:list'),
  expire: call<[id: string, now: number]>('scope:expire'),
  hasPersonalData: call<[], boolean>('scope:hasPersonalData'),
};
