import { fromAnyone, fromPages, gives, nothingBut, unchecked } from '../background/request';
import type { RubySpan } from '../core/cue';
import { isFlag, isText, isTextList, optional } from '../outsideData/checks';
import type { AiExplanation } from './aiExplanation';
import type { ConvertedLine, GlossQuery } from './conversion';
import type { EnglishResult, LinePlace, PhraseHit } from './englishLookup';
import type { JmdictEntry, LookupQuery } from './lookup';
import type { RuleNotes } from './rules';
import type { EnglishBreaks } from './senseGroups';
import type { Token } from './token';

type Tokens = readonly (readonly Token[])[];

const MOST_KATAKANA_WORDS = 300;
/** Words that are too long for a word are none: a scream must not cost the others their English. */
const isWordList = (value: unknown): value is readonly string[] =>
  isTextList(value) && value.length <= MOST_KATAKANA_WORDS;

export const MOST_RULES = 300;
const LONGEST_RULE_ID = 80;
const isRuleList = (value: unknown): value is readonly string[] =>
  isTextList(value) &&
  value.length <= MOST_RULES &&
  value.every((id) => id.length <= LONGEST_RULE_ID);

/** How the service that explains expressions is doing. */
export interface ExplainService {
  readonly state: 'ok' | 'signed-out' | 'offline' | 'limited' | 'off' | 'blocked' | 'rate';
  /** When more can be had, in epoch milliseconds. */
  readonly until?: number;
}
export interface ExplainReply extends ExplainService {
  /** By rule. */
  readonly notes: RuleNotes;
}

/** What pages ask about the study language's own texts. Lists are answered in their order. */
export const textRequests = {
  /** The background page keeps the tokens by their key. */
  tokenize: fromAnyone(
    'TOKENIZE_EPISODE',
    { key: unchecked<string>(), lines: unchecked<readonly string[]>() },
    gives<Tokens>(),
  ),
  tokenizeLoose: fromAnyone(
    'TOKENIZE_LINES',
    { lines: unchecked<readonly string[]>() },
    gives<Tokens>(),
  ),
  /** Words and readings of each line of a text. */
  convert: fromPages(
    'CV_CONVERT',
    { text: unchecked<string>(), ruby: unchecked<readonly RubySpan[]>() },
    gives((reply: { readonly lines: readonly ConvertedLine[] }) => reply.lines),
  ),
  /** Where English lines may be cut. */
  findEnglishBreaks: fromAnyone(
    'EN_BREAKS',
    { lines: unchecked<readonly string[]>() },
    gives<readonly EnglishBreaks[]>(),
  ),

  lookUpJapanese: fromAnyone(
    'LOOKUP_MANY',
    { queries: unchecked<readonly LookupQuery[]>() },
    gives<readonly (JmdictEntry | null)[]>(),
  ),
  /** Short Chinese glosses of Japanese words. */
  glossInChinese: fromPages(
    'ZH_GLOSS',
    { words: unchecked<readonly GlossQuery[]>() },
    gives<readonly (readonly string[])[]>(),
  ),
  /** The English of katakana words, as far as it is known. */
  katakanaEnglish: fromPages(
    'KATA_EN_GOOGLE',
    { words: isWordList },
    gives((reply: Readonly<Record<string, string>>) => new Map(Object.entries(reply))),
  ),
  /** The senses that the words have in their line come first. */
  lookUpEnglish: fromAnyone(
    'LOOKUP_EN',
    { words: unchecked<readonly string[]>(), line: unchecked<LinePlace | undefined>() },
    gives<readonly (EnglishResult | null)[]>(),
  ),
  /** With their line, those that its words only seem to make are left out. */
  lookUpPhrases: fromAnyone(
    'LOOKUP_EN_PHRASES',
    { phrases: unchecked<readonly string[]>(), line: unchecked<LinePlace | undefined>() },
    gives<readonly PhraseHit[]>(),
  ),

  /** Looks for newer colloquial rules; `force` also where it did so lately. */
  checkRules: fromPages('RULES_CHECK', nothingBut({ force: optional(isFlag) })),
  clearTokenCache: fromPages('CLEAR_TOKEN_CACHE', nothingBut({})),
};

/** What they ask the service that explains colloquial expressions. */
export const explainRequests = {
  notesOn: fromPages('EXPLAIN_NEED', { ids: isRuleList }, gives<ExplainReply>()),
};

const isFilledText = (value: unknown): value is string => isText(value) && value.trim() !== '';
const isAnswerId = (value: unknown): value is string =>
  isText(value) && /^[0-9a-f]{64}$/.test(value);

/** What they ask the AI about one line. */
export const aiRequests = {
  explain: fromAnyone(
    'AI_EXPLAIN',
    {
      text: isFilledText,
      lang: isText,
      /** The language to explain in. */
      target: isText,
      /** The lines around it. */
      before: unchecked<string | undefined>(),
      after: unchecked<string | undefined>(),
    },
    gives<AiExplanation & { readonly ok: true }>(),
  ),
  /** Tells that an answer is wrong. */
  feedback: fromAnyone('AI_FEEDBACK', {
    id: isAnswerId,
    text: unchecked<string | undefined>(),
    reason: unchecked<string | undefined>(),
    answer: unchecked<object | undefined>(),
  }),
};
