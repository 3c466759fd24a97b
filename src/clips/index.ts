export { type Clip, type ClipFolder, LONGEST_FOLDER_NAME } from './clipRecords';
export {
  createClipFolder,
  deleteClipFolder,
  listClipFolders,
  listClips,
  moveClipsToFolder,
  removeClips,
  renameClipFolder,
  restoreClips,
  saveClips,
  watchClipFolders,
  watchClips,
} from './clipStore';
export {
  CLIP_DRAG_TYPE,
  type ClipFilter,
  clipSourceLabel,
  dropFolderOf,
  filterClips,
  searchClips,
} from './findClips';
export { clipFromPick, joinAppWindow, typedPick } from './pickedClip';
