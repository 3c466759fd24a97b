// The subscriptions' own pages.
export { RECOMMENDATIONS_TAB } from './home/homeTabs';
export { readerRoom } from './readerRoom';
