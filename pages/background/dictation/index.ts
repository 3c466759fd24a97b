export { startDictation } from './startDictation';
