export { buildWordCardData } from './buildWordCardData';
