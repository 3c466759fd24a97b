export { hantContent } from './hantContent';
export { initUiLang, localizeDocument, syncShimUiLang } from './languageOfPage';
export { localizeDom } from './localizeDom';
