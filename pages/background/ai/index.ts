export { type AiClient, createAiClient } from './aiClient';
export { aiRequests } from './aiRequests';
