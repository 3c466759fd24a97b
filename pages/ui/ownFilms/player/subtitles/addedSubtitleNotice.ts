// What to tell the learner about subtitle files that were added.
import {
  isAddedSubtitlePath,
  type SubtitleMenuState,
  type SubtitleRole,
  subtitleNoticeTexts,
} from '../../../../../src/local/subtitles';
import { langPackOf } from '../../../../../src/settings/languagesToStudy';

/** Null when the files do what they were added for; `role` is the line they were picked for. */
export function addedSubtitleNotice(
  before: SubtitleMenuState | null,
  after: SubtitleMenuState | null,
  names: readonly string[],
  role?: SubtitleRole,
): string | null {
  if (!before || !after || before === after || names.length === 0) return null;
  const isNew = (path: string | null) =>
    path !== null &&
    isAddedSubtitlePath(path) &&
    after.options.some((option) => option.path === path && names.includes(option.name));
  if (isNew(after.primary)) return null;
  if (!role && !after.secondaryOff && isNew(after.secondary)) {
    return `这份字幕里没有${langPackOf(after.studyLang).label}，已用作译文`;
  }
  return subtitleNoticeTexts('noJapanese', after.studyLang);
}
