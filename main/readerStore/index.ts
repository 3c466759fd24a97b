// The reader's database, one for each account.
export { addReaderData } from './database/addReaderData';
export { expireReader } from './database/expireReader';
export { hasSources } from './database/hasSources';
export { ARTICLES_LOADED_AT_ONCE } from './newItems/articlesToLoad';
export { openReaderStore } from './openReaderStore';
export type * from './readerStore';
