export {
  chooseTranslation,
  createSecondLines,
  languagesOf,
  type SecondLines,
  type TranslationLanguages,
  withChosenTranslation,
} from './ownOrAutomaticTranslation';
export { createLineTranslations, type LineTranslations } from './translateAhead';
