// The reader's database, one for each account.
export { addReaderData } from './database/addReaderData';
export { expireReader } from './database/expireReader';
export { hasSources } from './database/hasSources';
export { openReaderStore } from './openReaderStore';
export type * from './readerStore';
