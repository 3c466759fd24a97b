// Books to listen to and to read.
export { booksRoom } from './booksRoom';
