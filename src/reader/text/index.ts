// Texts that are read line by line: sentences, what is no sentence, and where pictures stand.
export {
  IMAGES_KEPT,
  imageLine,
  isImageLine,
  isMark,
  parts,
  splitArticle,
  tidyWithImages,
  webImage,
} from './articleMarks';
export { htmlToText, tidyText } from './htmlToText';
export { dropJunkLines, endsSentence, keepLines } from './leftOutOfArticles';
export { toSentences } from './sentences';
