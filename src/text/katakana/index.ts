export {
  createGoogleLines,
  type EndpointLine,
  type GoogleLines,
  readGoogleAnswer,
} from './googleLines';
export { createKataEnglish, kataGoogleItem } from './kataEnglish';
