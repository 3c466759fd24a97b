import characters from './commonHanzi.generated.json';

/** What subtitles in Chinese and Japanese are full of, and wrong readings of their bytes are not. */
export const commonHanziSet: ReadonlySet<string> = new Set(
  characters.simplified + characters.traditional + characters.japanese,
);
