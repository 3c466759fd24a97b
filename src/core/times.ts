// A recording is measured by three clocks, all in milliseconds. Their types keep the time of one from
// being taken for that of another. Plain numbers fit all of them, so what is read from a player or
// from outside gets its type there.
declare const clock: unique symbol;
/** The member is never there. */
type Time<Clock extends string> = number & { readonly [clock]?: Clock };

/** In the file that plays. */
export type FileTime = Time<'file'>;

/** In the subtitles, which the learner may have moved against the file. Lines and their player have it. */
export type SubtitleTime = Time<'subtitles'>;

/** In the standard recording, from which this file may be another copy. What is stored of lines has it. */
export type ReferenceTime = Time<'reference'>;

export const fileTimeOf = ({ currentTime }: { readonly currentTime: number }): FileTime =>
  currentTime * 1000;

/** `offsetMs`: how much later the subtitles show than they say. */
export const toSubtitleTime = (time: FileTime, offsetMs: number): SubtitleTime =>
  Math.max(0, time - offsetMs);

export const toFileTime = (time: SubtitleTime, offsetMs: number): FileTime =>
  Math.max(0, time + offsetMs);
