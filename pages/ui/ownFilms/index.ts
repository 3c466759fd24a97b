// Films, recordings and subtitles of this machine.
export { localRoom } from './localRoom';
