// The text of bytes that may have been written in any encoding of the last forty years.
export { commonHanzi } from './commonHanzi';
export { decodeDocument, decodeText } from './decodeText';
export { decodeWith, type TextEncoding } from './encodings';
export { textOf, type WebBody } from './webText';
