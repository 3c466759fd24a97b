export { startExplanations } from './startExplanations';
