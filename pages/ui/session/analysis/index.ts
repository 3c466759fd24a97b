export { newExplainMemory } from './explanations';
export {
  type AnalysisMemory,
  createLineAnalyses,
  type LineAnalyses,
  type LineAnalysesDeps,
} from './lineAnalyses';
