// What the reader's host, pages and workers tell each other.
export type * from './articles';
export type * from './books';
export type * from './discovery';
export type * from './feed';
export type * from './items';
export type * from './preparation';
export type { ReaderPolicy } from './readerPolicy';
export type * from './search';
export type * from './sources';
export type * from './synced';
