// Finding something to learn from.
export { discoverRoom } from './discoverRoom';
