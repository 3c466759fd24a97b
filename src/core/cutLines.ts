import type { Cue } from './cue';
import { truncate } from './truncate';

/** Signs in a line. Pages stand still over thousands of them. */
export const LONGEST_LINE = 2000;

export const cutLine = (text: string): string => truncate(text, LONGEST_LINE);

function cutCue(cue: Cue): Cue {
  const text = cutLine(cue.text);
  if (text === cue.text) return cue;
  return { ...cue, text, ruby: cue.ruby.filter(({ end }) => end <= text.length) };
}

/** Lines that can be shown, wherever they come from; the same ones when none is too long. */
export const cutCues = (cues: readonly Cue[]): readonly Cue[] =>
  cues.some(({ text }) => text.length > LONGEST_LINE) ? cues.map(cutCue) : cues;
