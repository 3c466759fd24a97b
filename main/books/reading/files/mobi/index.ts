export { parseMobi } from './parseMobi';
