import { isRecord, isText } from '../../outsideData/checks';

export interface EnglishEntry {
  /** One text for each part of speech: its mark, then the Chinese glosses. */
  readonly t: readonly string[];
  /** Pronunciation. */
  readonly p?: string;
  /** One for each text of `t`, where they are not all said alike. */
  readonly ps?: readonly string[];
  /** Senses with the neighbours that call for them: "v. 躺" of "lie" with "~ down". */
  readonly h?: Readonly<Record<string, readonly string[]>>;
  /** The base form, where the head word is another one. */
  readonly b?: string;
  readonly g?: readonly string[];
  readonly r?: readonly [number, number];
}

export interface EnglishDict {
  /** By head word, in lower case. */
  readonly entries: Readonly<Record<string, EnglishEntry>>;
  /** Inflected form to head word. */
  readonly forms: Readonly<Record<string, string>>;
}

export interface EnglishPhraseDict {
  /** Chinese glosses by phrase, in lower case with one blank between words. */
  readonly entries: Readonly<Record<string, readonly string[]>>;
}

const FEWEST_PHRASES = 101;

const isTexts = (value: unknown): value is readonly string[] =>
  Array.isArray(value) && value.length > 0 && value.every((text) => isText(text) && text !== '');
const isWholeNumber = (value: unknown) => Number.isInteger(value) && Number(value) >= 0;
const isOptional = (value: unknown, test: (given: unknown) => boolean) =>
  value === undefined || test(value);

const isHints = (value: unknown) => isRecord(value) && Object.values(value).every(isTexts);

const isEnglishEntry = (value: unknown): value is EnglishEntry =>
  isRecord(value) &&
  isTexts(value.t) &&
  isOptional(value.p, isText) &&
  isOptional(value.ps, (texts) => Array.isArray(texts) && texts.every(isText)) &&
  isOptional(value.h, isHints) &&
  isOptional(value.b, isText) &&
  isOptional(value.g, isTexts) &&
  isOptional(
    value.r,
    (range) => Array.isArray(range) && range.length === 2 && range.every(isWholeNumber),
  );

export function isEnglishDict(file: unknown): file is EnglishDict {
  if (!isRecord(file) || !isRecord(file.entries) || !isRecord(file.forms)) return false;
  const entries = Object.values(file.entries);
  return (
    entries.length > 0 && entries.every(isEnglishEntry) && Object.values(file.forms).every(isText)
  );
}

export function isEnglishPhraseDict(file: unknown): file is EnglishPhraseDict {
  if (!isRecord(file) || !isRecord(file.entries)) return false;
  const entries = Object.values(file.entries);
  return entries.length >= FEWEST_PHRASES && entries.every(isTexts);
}

/** By it a phrase is told from a verb with a plain preposition. */
export interface PhraseUseFile {
  /** By the kind of thing that they are, with a blank between them. */
  readonly nouns: Readonly<Record<string, string>>;
  /** "turned" to "turn". */
  readonly forms: Readonly<Record<string, string>>;
  /** By phrase and sense, how the lines look in which it means that. */
  readonly examples: Readonly<Record<string, Readonly<Record<string, readonly string[]>>>>;
  readonly weights: Readonly<Record<string, number>>;
}

export const isPhraseUseFile = (file: unknown): file is PhraseUseFile =>
  isRecord(file) && ['nouns', 'forms', 'examples', 'weights'].every((part) => isRecord(file[part]));
