// What the names of local files tell: kinds, episode numbers, titles, and which belong together.
export { cleanName } from './cleanName';
export { episodeOfName, isExtraName } from './episodeNumber';
export { folderOf, isCoverName, isMediaFile, kindOf, spansFolders, stemOf } from './fileNames';
export { pairSubtitles } from './pairSubtitles';
export { compareNames, sortMediaFiles } from './sortMediaFiles';
export { languageOfTag, stripLangTags } from './subtitleTags';
export { episodeDisplayTitle, episodeFullTitle, episodeLabel } from './titles';
