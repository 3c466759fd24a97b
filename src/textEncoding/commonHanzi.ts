import commonHanzi from './commonHanzi.generated.json';

export { commonHanzi };

/** What texts in Chinese and Japanese are full of, and wrong readings of their bytes are not. */
export const allCommonHanzi =
  commonHanzi.simplified + commonHanzi.traditional + commonHanzi.japanese;
