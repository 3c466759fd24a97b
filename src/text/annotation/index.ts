export { annotateSavedLines, type LineAnnotations, type LooseLine } from './annotateSavedLines';
export type { EpisodeAnnotator } from './annotator';
export { localizeEpisodeTitle } from './episodeTitle';
export {
  annotateJapaneseEpisode,
  createJapaneseAnnotator,
  type KatakanaEnglish,
  refreshKatakanaBlocks,
} from './japaneseEpisode';
export { pickSubtext } from './pickSubtext';
export { annotatePlainCue, annotatePlainEpisode, createPlainAnnotator } from './plainEpisode';
