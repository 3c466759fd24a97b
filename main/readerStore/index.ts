// The reader's database, one for each account.
export { expireReader } from './expireReader';
export { hasSources } from './hasSources';
export { openReaderStore } from './openReaderStore';
export type * from './readerStore';
