export { localizeEpisodeTitle } from './episodeTitle';
export {
  annotateJapaneseEpisode,
  type KatakanaEnglish,
  refreshKatakanaBlocks,
} from './japaneseEpisode';
export { annotatePlainCue, annotatePlainEpisode, type FindEnglishBreaks } from './plainEpisode';
export { annotateSavedLines, type LineAnnotations, type LooseLine } from './savedLines';
export { pickSubtext } from './subtext';
