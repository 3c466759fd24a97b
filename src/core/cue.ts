import type { ReferenceTime, SubtitleTime } from './times';

/** A reading that the subtitle file itself gives for part of a line. */
export interface RubySpan {
  /** UTF-16 offsets in the line; `end` is exclusive. */
  readonly start: number;
  readonly end: number;
  readonly reading: string;
}

/** One subtitle line. */
export interface Cue {
  readonly index: number;
  readonly begin: SubtitleTime;
  readonly end: SubtitleTime;
  readonly text: string;
  readonly ruby: readonly RubySpan[];
  /** When each character starts, where the source tells. */
  readonly times?: readonly SubtitleTime[];
  /** `begin` in the standard recording, where the line was re-timed. */
  readonly ref?: ReferenceTime;
}

/** The line without the breaks that its subtitles make. */
export const cueSentence = ({ text }: Pick<Cue, 'text'>): string => text.replaceAll('\n', ' ');
