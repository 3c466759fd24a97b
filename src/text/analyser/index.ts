export {
  analyse,
  createAnalyser,
  createOtherWords,
  dictCandidates,
  type JapaneseAnalyser,
  loadAnalyser,
  tokenizeLine,
  tokenizeTexts,
  toToken,
} from './analyser';
