export {
  analyse,
  createAnalyser,
  dictCandidates,
  getAnalyser,
  type JapaneseAnalyser,
  loadAnalyser,
  tokenizeLine,
  tokenizeTexts,
  toToken,
} from './analyser';
