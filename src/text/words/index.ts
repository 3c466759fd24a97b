export { type EnglishTable, mergeKatakanaCompounds, mergeNameSuffix } from './mergeNames';
export { mergeTokensIntoWords } from './mergeTokens';
export { ambiguousWordsOf, buildRubyBlocks, wordBlock, wordsToLookUp } from './rubyBlocks';
export type { RubyBlock, Word } from './word';
export { rubyFromReading, wordReading } from './wordReading';
