export { type EnglishTable, mergeKatakanaCompounds } from './mergeNames';
export { mergeTokensIntoWords } from './mergeTokens';
export { ambiguousWordsOf, buildRubyBlocks, wordsToLookUp } from './rubyBlocks';
export { blockText, type RubyBlock, type Word } from './word';
