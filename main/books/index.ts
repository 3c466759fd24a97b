// Books in the host: shelves and texts of public libraries, and the files that people bring.
export { registerBooks } from './bookChannels';
