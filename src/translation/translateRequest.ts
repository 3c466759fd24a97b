import type { Narrows } from '../background/request';
import {
  isFlag,
  isOneOf,
  isRecord,
  isText,
  isTextList,
  isTextWithin,
  optional,
} from '../outsideData/checks';
import { isStudyLang, type StudyLang } from '../settings/languagesToStudy';
import { isNativeLang, type NativeLang } from '../settings/languagesToTranslateInto';
import { MOST_TEXTS } from './howMuchIsTranslatedAtOnce';
import type { TranslatePatch } from './translateConfig';
import { isProviderId } from './translators';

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

/** Texts can be in any language; not all of them are translated. */
type InAnyLanguage<Request extends LanguagePair> = Omit<Request, keyof LanguagePair> & {
  readonly sourceLang: string;
  readonly lang: string;
};

const LONGEST_KEY = 512;

type Fields = Readonly<Record<string, unknown>>;

const isForPair = ({ sourceLang, lang, episode }: Fields) =>
  isStudyLang(sourceLang) && isNativeLang(lang) && isText(episode);

export const isTranslateRequest: Narrows<InAnyLanguage<TranslateRequest>, TranslateRequest> = (
  value,
): value is TranslateRequest =>
  isRecord(value) &&
  isForPair(value) &&
  isOneOf(TASKS, value.task) &&
  isText(value.text) &&
  optional(isText)(value.word) &&
  optional(isText)(value.partOfSpeech) &&
  optional(isText)(value.reading) &&
  optional(isFlag)(value.googleWhenOff) &&
  optional(isFlag)(value.ahead);

export const isBatchRequest: Narrows<InAnyLanguage<BatchRequest>, BatchRequest> = (
  value,
): value is BatchRequest =>
  isRecord(value) &&
  isForPair(value) &&
  isTextList(value.texts) &&
  value.texts.length <= MOST_TEXTS;

const isKey = (value: unknown) => isTextWithin(value, 0, LONGEST_KEY);

export const isTranslatePatch = (value: unknown): value is TranslatePatch =>
  isRecord(value) &&
  optional(isFlag)(value.enabled) &&
  optional(isProviderId)(value.provider) &&
  optional(isText)(value.model) &&
  optional(isText)(value.baseURL) &&
  (value.apiKey === null || optional(isKey)(value.apiKey));
