/*
 * Finds at most one notice for an episode's subtitles and words it in Chinese. The checks go from
 * no files over no track to study and a suspicious track to the times of the cues, and the first
 * that applies decides.
 */
import { langPackOf, type StudyLang } from '../../settings/languagesToStudy';
import type { ChosenTrack, SubtitleFile } from './subtitleFile';

export type SubtitleNotice = 'noSubs' | 'garbled' | 'noJapanese' | 'mismatch';

/** What is wrong with the subtitles, as far as can be told. */
export function subtitleNotice(
  files: readonly SubtitleFile[],
  primary: ChosenTrack | null,
  durationMs: number | null,
): SubtitleNotice | null {
  if (files.length === 0) return 'noSubs';
  if (!primary) return files.some(({ suspicious }) => suspicious) ? 'garbled' : 'noJapanese';
  if (primary.sub.suspicious) return 'garbled';
  const { cues } = primary.track;
  // A duration of null or 0 makes no cue late. Of 10 cues, 5 that begin at or after the end give
  // `mismatch` and 4 do not; `late > 0` keeps an empty track, where 0 >= 0 holds, from being
  // reported.
  const late = durationMs ? cues.filter(({ begin }) => begin >= durationMs).length : 0;
  return late > 0 && late >= cues.length / 2 ? 'mismatch' : null;
}

export function subtitleNoticeTexts(notice: SubtitleNotice, studyLang: StudyLang): string {
  switch (notice) {
    case 'noSubs':
      return '这一集没找到字幕，把字幕文件拖进来就能用';
    case 'noJapanese': {
      const { label } = langPackOf(studyLang);
      return `这份字幕里没有${label}，Tessaline 要${label}字幕才能用`;
    }
    case 'garbled':
      return '字幕像是乱码，点顶上的字幕换个编码试试';
    case 'mismatch':
      return '字幕时间和视频差得很远，可能不是这一集的字幕';
  }
}
