export { type EnglishTable, mergeKatakanaCompounds } from './mergeNames';
export { mergeTokensIntoWords } from './mergeTokens';
export { ambiguousWordsOf, buildRubyBlocks, wordsToLookUp } from './rubyBlocks';
export type { RubyBlock, Word } from './word';
