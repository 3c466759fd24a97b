export { answerReader } from './answerReader';
