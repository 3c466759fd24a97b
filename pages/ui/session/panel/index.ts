export { createCasualSpeechModel } from './casualSpeechModel';
export { createExplainModel } from './explainModel';
export {
  type EpisodeExpression,
  type EpisodeExpressions,
  type ExpressionLine,
  expressionsOfEpisode,
} from './expressionsOfEpisode';
