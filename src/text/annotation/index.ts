export { annotateSavedLines, type LineAnnotations, type LooseLine } from './annotateSavedLines';
export type { EpisodeAnnotator } from './annotator';
export {
  annotateJapaneseEpisode,
  createJapaneseAnnotator,
  type KatakanaEnglish,
  refreshKatakanaBlocks,
} from './japaneseEpisode';
export { annotatePlainCue, annotatePlainEpisode, createPlainAnnotator } from './plainEpisode';
export { localizeEpisodeTitle } from './titleInOwnLanguage';
export { pickSubtext } from './whichHiddenMeaning';
