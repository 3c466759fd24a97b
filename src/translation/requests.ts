import { fromPages, gives } from '../background/request';
import { isFlag } from '../outsideData/checks';
import type { TranslateConfigView } from './translateConfig';
import { isBatchRequest, isTranslatePatch, isTranslateRequest } from './translateRequest';

/** Translation is switched off, or nobody translates this. */
interface NotTranslated {
  readonly skipped: 'off' | 'unsupported';
}
export type TranslatedText = { readonly text: string; readonly cached: boolean } | NotTranslated;
/** One for each text; null for those that have none. */
export type TranslatedTexts = { readonly texts: readonly (string | null)[] } | NotTranslated;
/** `opened`: the page to set a provider up is open instead. */
type Switched = { readonly enabled: boolean } | { readonly opened: true };

/** How a trial of the provider went, in words for the user. */
export interface TestResult {
  readonly ok: boolean;
  readonly message: string;
}

/** What pages ask the translation service. */
export const translationRequests = {
  /** An empty text where it found nothing to say. */
  translate: fromPages(
    'TRANSLATE',
    { req: isTranslateRequest },
    gives((reply: TranslatedText) => ('text' in reply ? reply.text : '')),
  ),
  translateAll: fromPages('TRANSLATE_BATCH', { req: isBatchRequest }, gives<TranslatedTexts>()),
  toggle: fromPages('TRANSLATE_TOGGLE', { on: isFlag }, gives<Switched>()),
  configuration: fromPages('TRANSLATE_CONFIG', {}, gives<TranslateConfigView>()),
  configure: fromPages('TRANSLATE_SAVE', { patch: isTranslatePatch }, gives<TranslateConfigView>()),
  /** Translates a word. */
  test: fromPages('TRANSLATE_TEST', {}, gives<TestResult>()),
  clearCache: fromPages('TRANSLATE_CLEAR_CACHE'),
};
