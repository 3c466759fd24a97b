export {
  analyse,
  createAnalyser,
  dictCandidates,
  type JapaneseAnalyser,
  loadAnalyser,
  tokenizeLine,
  tokenizeTexts,
  toToken,
} from './analyser';
