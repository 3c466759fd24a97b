export { reader } from './readerChannels';
