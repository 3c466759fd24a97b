export { createCasualSpeechModel } from './casualSpeechModel';
export { createExplainModel } from './explainModel';
export {
  type ColloquialGroup,
  type ColloquialGroups,
  type ColloquialLine,
  groupColloquialHits,
} from './expressionsOfEpisode';
