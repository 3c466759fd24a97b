import { backgroundRequest, done } from '../background/backgroundRequest';
import type { RubySpan } from '../core/cue';
import { isRecord } from '../outsideData/checks';
import type { ConvertedLine } from './conversion';
import type { EnglishResult, LinePlace, PhraseHit } from './englishLookup';
import type { EnglishBreaks } from './senseGroups';
import type { Token } from './token';

const readList = <Item>(reply: unknown): readonly Item[] | null =>
  Array.isArray(reply) ? reply : null;

const textsOf = (record: Readonly<Record<string, unknown>>) =>
  Object.entries(record).filter(
    (entry): entry is [string, string] => typeof entry[1] === 'string' && entry[1] !== '',
  );

/** What pages ask about the study language's own texts. */
export const textRequests = {
  /** One list for each line. */
  tokenize: backgroundRequest<
    { key: string; lines: readonly string[] },
    readonly (readonly Token[])[]
  >('TOKENIZE_EPISODE', readList),
  /** Words and readings of each line of a text. */
  convert: backgroundRequest<{ text: string; ruby: readonly RubySpan[] }, readonly ConvertedLine[]>(
    'CV_CONVERT',
    (reply) => (isRecord(reply) ? readList(reply.lines) : null),
  ),
  /** Where English lines may be cut; one answer for each. */
  findEnglishBreaks: backgroundRequest<{ lines: readonly string[] }, readonly EnglishBreaks[]>(
    'EN_BREAKS',
    readList,
  ),
  /** The English of katakana words, as far as it is known. */
  katakanaEnglish: backgroundRequest<{ words: readonly string[] }, ReadonlyMap<string, string>>(
    'KATA_EN_GOOGLE',
    (reply) => new Map(isRecord(reply) ? textsOf(reply) : []),
  ),
  /** The senses that the words have in their line come first. */
  lookUpEnglish: backgroundRequest<
    { words: readonly string[]; line?: LinePlace },
    readonly (EnglishResult | null)[]
  >('LOOKUP_EN', readList),
  lookUpPhrases: backgroundRequest<{ phrases: readonly string[] }, readonly PhraseHit[]>(
    'LOOKUP_EN_PHRASES',
    readList,
  ),
  /** Looks for newer colloquial rules; `force` also where it did so lately. */
  checkRules: backgroundRequest<{ force?: boolean }, true>('RULES_CHECK', done),
  clearTokenCache: backgroundRequest('CLEAR_TOKEN_CACHE', done),
};
