export {
  chooseTranslation,
  createSecondLines,
  languagesOf,
  type SecondLines,
  type TranslationLanguages,
} from './ownTranslation';
export { createLineTranslations, type LineTranslations } from './translateAhead';
