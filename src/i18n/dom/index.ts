export { localizeDom } from './localizeDom';
export { initUiLang, localizeDocument, syncShimUiLang } from './pageStart';
