import type { ReaderSetting, SyncRowChange, SyncRowPage } from '../../../reader/records';
import { call } from '../../channel';

/** What the account sync carries. */
export const synced = {
  setting: call<[name: string], ReaderSetting | null>('reader:setting'),
  /** Fields that are not given stay as they are. */
  saveSetting: call<[name: string, fields: ReaderSetting]>('reader:saveSetting'),
  /** The keys of the phrases marked known. */
  known: call<[], readonly string[]>('reader:known'),
  setKnown: call<[key: string, isKnown: boolean]>('reader:setKnown'),
  /** How often the sync has begun anew with what the host keeps. */
  syncRound: call<[], number>('reader:syncRound'),
  /** Counts on, from the sync's number if that is higher. What was read before is safe then. */
  startSyncRound: call<[remembered: number], number>('reader:startSyncRound'),
  /** Page by page, from null on. */
  syncRead: call<[after: string | null], SyncRowPage>('reader:syncRead'),
  /** Takes over what other devices changed. */
  syncApply: call<[changes: readonly SyncRowChange[]]>('reader:syncApply'),
};
