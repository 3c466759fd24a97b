export {
  analyse,
  dictCandidates,
  getAnalyser,
  type JapaneseAnalyser,
  loadAnalyser,
  tokenizeLine,
  tokenizeTexts,
  toToken,
} from './analyser';
