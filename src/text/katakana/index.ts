export { createKataEnglish, kataGoogleItem } from './kataEnglish';
export {
  createGoogleLines,
  type EndpointLine,
  type GoogleLines,
  readGoogleAnswer,
} from './translationEndpoints';
