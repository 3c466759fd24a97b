export { newExplainMemory } from './explanations';
export { type AnalysisMemory, createLineAnalyses, type LineAnalyses } from './lineAnalyses';
