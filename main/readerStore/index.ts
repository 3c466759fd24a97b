// The reader's database, one for each account.
export { addReaderData } from './addReaderData';
export { expireReader } from './expireReader';
export { hasSources } from './hasSources';
export { openReaderStore } from './openReaderStore';
export type * from './readerStore';
