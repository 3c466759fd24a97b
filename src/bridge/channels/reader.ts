import { call } from '../channel';

/** Kept with the account and synced. */
export type ReaderSetting = Readonly<Record<string, unknown>>;

export const reader = {
  setting: call<[name: string], ReaderSetting | null>('reader:setting'),
  /** Fields that are not given stay as they are. */
  saveSetting: call<[name: string, fields: ReaderSetting]>('reader:saveSetting'),
  /** The keys of the phrases marked known. */
  known: call<[], readonly string[]>('reader:known'),
  setKnown: call<[key: string, isKnown: boolean]>('reader:setKnown'),
};
