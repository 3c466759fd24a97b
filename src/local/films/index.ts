// What the names of files and folders tell of films and shows, and what the library keeps of them.
export { cleanName, cleanSection, cleanTitle } from './cleanNames';
export { episodeOfName, isExtraName } from './episodeNumber';
export { compareNames, sortMediaFiles } from './episodeOrder';
export { episodeDisplayTitle, episodeFullTitle, episodeLabel } from './episodeTitles';
export {
  folderOf,
  isCoverName,
  isHiddenName,
  isMediaFile,
  isOtherSubtitle,
  kindOf,
  spansFolders,
  stemOf,
} from './fileKinds';
export {
  type LibraryProgress,
  type LibraryScan,
  type LibraryShow,
  LOOSE,
  rootLabel,
} from './libraryRecords';
export { pairSubtitles } from './pairSubtitles';
export {
  isEpisodeDir,
  isSeasonDir,
  seasonOf,
  showOfFiles,
  showOfSeason,
  stripSeason,
} from './seasons';
export { languageOfTag, SUBTITLE_MARKS, stripLangTags } from './subtitleTags';
