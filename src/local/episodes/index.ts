// What the names of local files tell: kinds, episode numbers, titles, and which belong together.
export { cleanName } from './cleanName';
export {
  type EpisodeNumber,
  episodeOfName,
  episodeOfStem,
  isExtraName,
  isExtraStem,
} from './episodeNumber';
export { folderOf, isCoverName, kindOf, type MediaKind, spansFolders, stemOf } from './fileNames';
export {
  type NamedFile,
  pairingNumber,
  pairSubtitles,
  sameEpisode,
  startsWithName,
  stripLangTags,
} from './pairSubtitles';
export { compareNames, sortMediaFiles } from './sortMediaFiles';
export { episodeDisplayTitle, episodeFullTitle } from './titles';
