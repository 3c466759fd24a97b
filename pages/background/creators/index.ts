export { startCreators } from './startCreators';
