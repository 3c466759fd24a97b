export { createAiClient } from './aiClient';
export { aiRequests } from './aiRequests';
