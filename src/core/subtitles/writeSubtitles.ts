// Transcripts as files: plain SubRip for everyone, and WebVTT that also tells when each character
// begins. `parseSrt` and `parseVtt` read them back.
import type { Cue } from '../cue';
import { escapeReferences } from './characterReferences';

const digits = (value: number, length: number) => `${Math.floor(value)}`.padStart(length, '0');

// An hour of speech has some twenty thousand of them.
const stamp = (ms: number, point: ',' | '.'): string =>
  `${digits(ms / 3_600_000, 2)}:${digits((ms / 60_000) % 60, 2)}:${digits((ms / 1000) % 60, 2)}${point}${digits(ms % 1000, 3)}`;

const timing = ({ begin, end }: Cue, point: ',' | '.') =>
  `${stamp(begin, point)} --> ${stamp(end, point)}`;

export const cuesToSrt = (cues: readonly Cue[]): string =>
  cues
    .map((cue, index) => `${index + 1}\n${timing(cue, ',')}\n${escapeReferences(cue.text)}\n`)
    .join('\n');

/**
 * Writes the signs so that none is taken for a tag: those up to `end`, where the last tag can close.
 * All others stay plain, because older versions show references as they are written.
 */
const escapeSigns = (text: string, end = text.lastIndexOf('>')): string =>
  escapeReferences(text.slice(0, end + 1)).replaceAll('<', '&lt;') +
  escapeReferences(text.slice(end + 1));

/** The text with a stamp wherever another time begins. */
function karaokeText({ text, times }: Cue): string {
  if (times?.length !== text.length) return escapeSigns(text);
  // By UTF-16 units: both halves of a character have one time, so that no stamp parts them.
  const starts = times.flatMap((time, at) => (time === times[at - 1] ? [] : [at]));
  return starts
    .map((start, index) => {
      const end = starts[index + 1];
      const part = text.slice(start, end);
      return `<${stamp(times[start] ?? 0, '.')}>${escapeSigns(part, end && part.length)}`;
    })
    .join('');
}

export function cuesToVtt(cues: readonly Cue[]): string {
  const blocks = cues.map((cue, index) => {
    const ref = Math.round(cue.ref ?? cue.begin);
    const name = ref === cue.begin ? `${index + 1}` : `${index + 1} ref:${ref}`;
    return `${name}\n${timing(cue, '.')}\n${karaokeText(cue)}\n`;
  });
  return `WEBVTT\n\n${blocks.join('\n')}`;
}
