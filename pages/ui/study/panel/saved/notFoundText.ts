/** A thing from another device whose place in the subtitles is gone. */
export const NOT_FOUND_TEXT = '这句在视频里没找到，可能改过字幕';
