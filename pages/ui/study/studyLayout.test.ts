/*
 * Pins the stage height for typical windows and modes, and that the caption gets whatever the head
 * and the stage leave.
 */
import { expect, test } from 'vitest';
import { type StudyLayoutOptions, studyLayout } from './studyLayout';

const usual: StudyLayoutOptions = { mode: 'normal', captionFraction: 0.18 };

// In the first case 18% of 812 is 146, raised to the least caption of 244, so 760 - 244 = 516
// remain. A fraction of 0.7 asks for 568 but stops at 520, which keeps the stage at 240.
test.each<{ size: [number, number]; options?: Partial<StudyLayoutOptions>; stage: number }>([
  { size: [1440, 812], stage: 516 },
  { size: [640, 812], stage: 342 }, // a narrow picture leaves its room to the subtitles
  { size: [1440, 812], options: { captionFraction: 0.4 }, stage: 435 },
  { size: [1440, 812], options: { captionFraction: 0.7 }, stage: 240 },
  { size: [1000, 392], options: { isCompact: true }, stage: 180 },
  { size: [1000, 512], options: { isCompact: true, hasVoices: true }, stage: 248 },
  { size: [1440, 812], options: { mode: 'practice' }, stage: 508 },
  { size: [1440, 812], options: { isAudio: true }, stage: 220 },
  { size: [1440, 812], options: { mode: 'cinema' }, stage: 760 },
  { size: [640, 812], options: { isAway: true }, stage: 712 },
])('$size with $options has a picture of $stage px', ({ size, options, stage }) => {
  const [width, height] = size;
  const layout = studyLayout(width, height, { ...usual, ...options });
  expect(layout).toEqual({ stage, caption: height - 52 - stage });
});
