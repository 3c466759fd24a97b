import { isFlag, isOneOf, isRecord, isTextList } from '../../../src/outsideData/checks';
import { isStudyLang, type StudyLang } from '../../../src/settings/langPacks';
import { isNativeLang, type NativeLang } from '../../../src/settings/nativePacks';
import { isProviderId, type TranslatePatch } from '../../../src/translation';

const TASKS = ['literal', 'translate', 'gloss'] as const;

export interface LanguagePair {
  readonly sourceLang: StudyLang;
  readonly lang: NativeLang;
}

export interface TranslateRequest extends LanguagePair {
  readonly task: (typeof TASKS)[number];
  readonly text: string;
  /** Whose usage it counts for. */
  readonly episode: string;
  /** What is asked of the text; several words of a literal translation are separated by " | ". */
  readonly word?: string;
  /** What the word is in the text, in English: `verb`. */
  readonly partOfSpeech?: string;
  readonly reading?: string;
  /** Translates for free even while translation is switched off. */
  readonly googleWhenOff?: boolean;
  /** The learner has yet to come to this text: others go first. */
  readonly ahead?: boolean;
}

export interface BatchRequest extends LanguagePair {
  readonly episode: string;
  readonly texts: readonly string[];
}

export const MOST_TEXTS = 120;
const LONGEST_KEY = 512;

type Fields = Readonly<Record<string, unknown>>;

const isText = (value: unknown) => typeof value === 'string';
const isOptional = (value: unknown, isValid: (value: unknown) => boolean) =>
  value === undefined || isValid(value);

const isForPair = ({ sourceLang, lang, episode }: Fields) =>
  isStudyLang(sourceLang) && isNativeLang(lang) && isText(episode);

export const isTranslateRequest = (value: unknown): value is TranslateRequest =>
  isRecord(value) &&
  isForPair(value) &&
  isOneOf(TASKS, value.task) &&
  isText(value.text) &&
  isOptional(value.word, isText) &&
  isOptional(value.partOfSpeech, isText) &&
  isOptional(value.reading, isText) &&
  isOptional(value.googleWhenOff, isFlag) &&
  isOptional(value.ahead, isFlag);

export const isBatchRequest = (value: unknown): value is BatchRequest =>
  isRecord(value) &&
  isForPair(value) &&
  isTextList(value.texts) &&
  value.texts.length <= MOST_TEXTS;

export const isTranslatePatch = (value: unknown): value is TranslatePatch =>
  isRecord(value) &&
  isOptional(value.enabled, isFlag) &&
  isOptional(value.provider, isProviderId) &&
  isOptional(value.model, isText) &&
  isOptional(value.baseURL, isText) &&
  isOptional(
    value.apiKey,
    (key) => key === null || (typeof key === 'string' && key.length <= LONGEST_KEY),
  );
