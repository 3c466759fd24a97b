export { hantContent } from './hantContent';
export { localizeDom } from './localizeDom';
export { initUiLang, localizeDocument, syncShimUiLang } from './pageStart';
