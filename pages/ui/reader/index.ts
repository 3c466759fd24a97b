// The subscriptions' own pages.
export { RECOMMENDATIONS_TAB } from './home/HomeHead';
export { readerRoom } from './readerRoom';
