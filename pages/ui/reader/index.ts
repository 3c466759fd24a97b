// The subscriptions' own pages.
export { readerRoom } from './readerRoom';
