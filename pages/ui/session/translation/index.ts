export { createLineTranslations, type LineTranslations } from './lineTranslations';
export {
  createSecondLines,
  languagesOf,
  type SecondLines,
  type TranslationLanguages,
} from './secondLines';
