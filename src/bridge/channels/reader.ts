import { call } from '../channel';

/** Kept with the account and synced. */
export type ReaderSetting = Readonly<Record<string, unknown>>;

/** An item that the account sync carries: a subscription, a position, a setting, a known phrase. */
export interface SyncRowChange {
  readonly kind: string;
  readonly key: string;
  /** Null deletes. */
  readonly value: Readonly<Record<string, unknown>> | null;
}

export interface SyncRow extends SyncRowChange {
  readonly value: Readonly<Record<string, unknown>>;
  /** When it was changed, in milliseconds. */
  readonly at: number;
}

export const reader = {
  setting: call<[name: string], ReaderSetting | null>('reader:setting'),
  /** Fields that are not given stay as they are. */
  saveSetting: call<[name: string, fields: ReaderSetting]>('reader:saveSetting'),
  /** The keys of the phrases marked known. */
  known: call<[], readonly string[]>('reader:known'),
  setKnown: call<[key: string, isKnown: boolean]>('reader:setKnown'),
  syncRead: call<[], readonly SyncRow[]>('reader:syncRead'),
  /** Takes over what other devices changed. */
  syncApply: call<[changes: readonly SyncRowChange[]]>('reader:syncApply'),
};
