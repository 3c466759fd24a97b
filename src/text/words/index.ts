export { type EnglishTable, mergeKatakanaCompounds } from './mergeNames';
export { ambiguousWordsOf, buildRubyBlocks, wordsToLookUp } from './rubyBlocks';
export { blockText, type RubyBlock, type Word } from './word';
export { mergeTokensIntoWords } from './wordsWithEndings';
