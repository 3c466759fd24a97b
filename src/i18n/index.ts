// Interface texts for host and pages alike; what needs a document stands in `dom/`.

export { convertText, registerConverter } from './converters';
export { firstNativeLang, firstStudyLang, resolveUiLang } from './firstLanguages';
export {
  isUiLang,
  isUiLangSetting,
  LOCALE_TAGS,
  UI_LANGS,
  type UiLang,
  type UiLangSetting,
} from './interfaceLanguages';
export {
  isForeignUi,
  localize,
  localizeWith,
  onUiLangChange,
  setUiLang,
  uiColon,
  uiLang,
  uiLocale,
} from './pageLang';
export { convertSentence, type Sentence } from './sentenceWithNames';
export { getUILanguage } from './shimLanguage';
export { ensureUiLang, hasUiLang, isUiLangReady, loadLocale, shownUiLang } from './tables';
export {
  MT_LABEL,
  PLAY_VERB,
  playLabel,
  SAVE_VERB,
  SKIPPED_LABEL,
  SYNC_VERB,
  subscribeLabel,
} from './textsWithTwoMeanings';
export { loadTraditional } from './traditionalContent';
