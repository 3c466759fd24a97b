// Feeds of every format as one record.
export { parseFeed } from './parseFeed';
