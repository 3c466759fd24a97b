export { aiAnswers } from './aiAnswers';
export { createAiClient } from './aiClient';
