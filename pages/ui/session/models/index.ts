export { createColloquialBookModel } from './colloquialBook';
export { createExplainModel } from './explainModel';
export {
  type CategoryCount,
  type ColloquialGroup,
  type ColloquialGroups,
  type ColloquialLine,
  groupColloquialHits,
} from './groupColloquialHits';
