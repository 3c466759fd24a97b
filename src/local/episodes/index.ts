// What the names of local files tell: kinds, episode numbers, titles, and which belong together.
export { cleanName } from './cleanName';
export { episodeOfName, isExtraName } from './episodeNumber';
export { episodeDisplayTitle, episodeFullTitle, episodeLabel } from './episodeTitles';
export {
  folderOf,
  isCoverName,
  isMediaFile,
  isOtherSubtitle,
  kindOf,
  spansFolders,
  stemOf,
} from './fileKinds';
export { pairSubtitles } from './pairSubtitles';
export { compareNames, sortMediaFiles } from './sortMediaFiles';
export { languageOfTag, SUBTITLE_MARKS, stripLangTags } from './subtitleTags';
