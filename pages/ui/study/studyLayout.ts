// How the study page shares its height between the picture and the subtitles. All in pixels.
import { clamp } from '../../../src/core/clamp';
import { LINES_AROUND_HEIGHT } from './stage/linesAround';

/** The bar at the foot of the window, while an episode is studied and in quick review. */
export const [STUDY_BAR_HEIGHT, QUICK_BAR_HEIGHT] = [108, 88];
/** The bar that says that saved lines are heard in a row. */
export const LINE_RUN_HEIGHT = 48;
/** As high as the bars of all pages: `--h-bar`. */
export const HEAD_HEIGHT = 52;

/** How the line is studied, as far as its room is concerned. */
export type CaptionMode = 'normal' | 'flow' | 'practice' | 'dictation' | 'cinema';

export interface StudyLayoutOptions {
  readonly mode: CaptionMode;
  /** A low window. */
  readonly isCompact?: boolean;
  /** A narrow one: the learning panel is a drawer. */
  readonly isNarrow?: boolean;
  /** The steps of a flow stand over the line. */
  readonly hasRail?: boolean;
  /** The learner's voice and the speaker's stand under the line. */
  readonly hasVoices?: boolean;
  readonly isAudio?: boolean;
  /** The material itself is text: nothing stands below it. */
  readonly isFilled?: boolean;
  /** The lines around the current one are listed, where there is no picture. */
  readonly hasContext?: boolean;
  /** The learner has put the subtitles away: only the way back to them is left. */
  readonly isAway?: boolean;
  /** The part of the height that the learner gives to the subtitles. */
  readonly captionFraction: number;
}

export interface StudyLayout {
  /** The height of the picture, or of what stands for it. */
  readonly stage: number;
  readonly caption: number;
}

/** A line in two rows with its translation, and free space around it where there is some. */
const LEAST_CAPTION = {
  normal: { full: 244, compact: 160 },
  flow: { full: 252, compact: 192 },
  practice: { full: 252, compact: 252 },
  dictation: { full: 244, compact: 172 },
} as const;
const LEAST_NARROW_PRACTICE = 340;
const RAIL_HEIGHT = 32;
/** A low window has no free space around the line that the voices could take. */
const VOICES_HEIGHT = 52;
const AWAY_HEIGHT = 48;
/** The picture keeps it on either side, as a plate in a book does. */
const PLATE_MARGIN = 16;
/** The picture is never lower than this while there is room. */
const LEAST_STAGE = 240;

function audioStageHeight(height: number, hasContext: boolean): number {
  const grid = Math.round(clamp(0.3 * (height - HEAD_HEIGHT), 96, 220));
  return grid + (hasContext ? LINES_AROUND_HEIGHT : 0);
}

function leastCaption(
  mode: keyof typeof LEAST_CAPTION,
  { isCompact, isNarrow, hasRail, hasVoices }: StudyLayoutOptions,
): number {
  const least =
    mode === 'practice' && isCompact && isNarrow
      ? LEAST_NARROW_PRACTICE
      : LEAST_CAPTION[mode][isCompact ? 'compact' : 'full'];
  const rail = hasRail && mode !== 'flow' ? RAIL_HEIGHT : 0;
  return least + rail + (hasVoices && isCompact ? VOICES_HEIGHT : 0);
}

/** `width` and `height` are what head, picture and subtitles have together. */
export function studyLayout(
  width: number,
  height: number,
  options: StudyLayoutOptions,
): StudyLayout {
  const room = Math.max(0, height - HEAD_HEIGHT);
  const { mode, isAudio = false, hasContext = false, captionFraction } = options;
  if (mode === 'cinema' || options.isFilled) return { stage: room, caption: 0 };

  if (options.isAway) {
    const caption = Math.min(AWAY_HEIGHT, room);
    return { stage: room - caption, caption };
  }

  const audio = isAudio ? audioStageHeight(height, hasContext) : undefined;
  const least = leastCaption(mode, options);
  const most = Math.max(least, room - (audio ?? LEAST_STAGE));
  const wanted = clamp(Math.round(height * captionFraction), least, most);
  const picture = ((width - 2 * PLATE_MARGIN) * 9) / 16;
  const stage = Math.max(0, Math.round(Math.min(audio ?? picture, room - wanted)));
  return { stage, caption: room - stage };
}
