export { createGoogleLines, type EndpointLine, type GoogleLines } from './googleLines';
export { createKataEnglish, kataGoogleItem } from './kataEnglish';
