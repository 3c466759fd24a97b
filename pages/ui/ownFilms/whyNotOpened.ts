// Why a folder or an episode of one's own films wasn't opened, for the learner.
import type { OpenFailure } from './openedFolders';

export const FAILED = '没能打开，再试一次';
export const NOT_FOUND = '找不到这一集了，重新打开它所在的文件夹就能接着看';

export const FAILURE_TEXTS: Readonly<Record<Exclude<OpenFailure, 'cancelled'>, string>> = {
  denied: '没有拿到读取权限，点一下再试',
  missing: '找不到这个文件夹了',
  empty: '这个文件夹里没找到视频或音频',
  emptyFiles: '这些文件里没有视频或音频',
  archive: '压缩包要先解压',
  otherSubtitles: '这种字幕读不了，先转成 SRT 再打开',
};
