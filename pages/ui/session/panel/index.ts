export { createColloquialBookModel } from './colloquialBook';
export { createExplainModel } from './explainModel';
export {
  type ColloquialGroup,
  type ColloquialGroups,
  type ColloquialLine,
  groupColloquialHits,
} from './groupColloquialHits';
