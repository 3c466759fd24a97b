export { localizeDom } from './localizeDom';
export { initUiLang, localizeDocument, syncShimUiLang, type UiLangSettings } from './pageStart';
export { setUiFont } from './uiFont';
