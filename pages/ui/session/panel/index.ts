export { createColloquialBookModel } from './colloquialBookModel';
export { createExplainModel } from './explainModel';
export {
  type ColloquialGroup,
  type ColloquialGroups,
  type ColloquialLine,
  groupColloquialHits,
} from './expressionOrder';
