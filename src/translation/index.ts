export { LONGEST_TRANSLATED, MOST_TEXTS } from './howMuchIsTranslatedAtOnce';
export { keepToFreeTranslators } from './onlyFreeTranslators';
export {
  type TestResult,
  type TranslatedText,
  type TranslatedTexts,
  translationRequests,
} from './requests';
export {
  DEFAULT_TRANSLATE_CONFIG,
  normalizeTranslateConfig,
  type TranslateConfig,
  type TranslateConfigView,
  type TranslatePatch,
  viewOfTranslateConfig,
} from './translateConfig';
export type {
  BatchRequest,
  LanguagePair,
  TranslateRequest,
} from './translateRequest';
export {
  type TranslateStatus,
  type TranslateUsage,
  translateStatusItem,
  translateUsageItem,
} from './translateStatus';
export { addTranslated, translateInChunks, translationChunks } from './translationChunks';
export {
  badAnswer,
  MtHttpError,
  mtErrorText,
  mtFailureKey,
  mtFailureText,
  SystemMtError,
  unreachable,
  untranslatedText,
} from './translationErrors';
export {
  isKeyedProvider,
  type ProviderId,
  providerBaseUrl,
  providerHostPattern,
  providerName,
  TRANSLATE_PROVIDERS,
  translateCostUsd,
  translatorName,
} from './translators';
