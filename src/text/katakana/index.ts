export { createGoogleLines, type EndpointLine, type GoogleLines } from './googleLines';
export {
  acceptKataAnswer,
  createKataEnglish,
  type KataCache,
  type KataEnglish,
  kataGoogleItem,
} from './kataEnglish';
export { kanaToRomaji, romajiKey } from './romaji';
