// Transcripts as files: plain SubRip for everyone, and WebVTT that also tells when each character
// begins. `parseSrt` and `parseVtt` read them back.
import type { Cue } from '../cue';

const digits = (value: number, length: number) => `${Math.floor(value)}`.padStart(length, '0');

// An hour of speech has some twenty thousand of them.
const stamp = (ms: number, point: ',' | '.'): string =>
  `${digits(ms / 3_600_000, 2)}:${digits((ms / 60_000) % 60, 2)}:${digits((ms / 1000) % 60, 2)}${point}${digits(ms % 1000, 3)}`;

const timing = ({ begin, end }: Cue, point: ',' | '.') =>
  `${stamp(begin, point)} --> ${stamp(end, point)}`;

export const cuesToSrt = (cues: readonly Cue[]): string =>
  cues.map((cue, index) => `${index + 1}\n${timing(cue, ',')}\n${cue.text}\n`).join('\n');

/** The text with a stamp wherever another time begins. */
function karaokeText({ text, times }: Cue): string {
  if (times?.length !== text.length) return text;
  // By UTF-16 units: both halves of a character have one time, so that no stamp parts them.
  return Array.from({ length: text.length }, (_, at) => {
    const time = times[at] ?? 0;
    return time === times[at - 1] ? text.charAt(at) : `<${stamp(time, '.')}>${text.charAt(at)}`;
  }).join('');
}

export function cuesToVtt(cues: readonly Cue[]): string {
  const blocks = cues.map((cue, index) => {
    const ref = Math.round(cue.ref ?? cue.begin);
    const name = ref === cue.begin ? `${index + 1}` : `${index + 1} ref:${ref}`;
    return `${name}\n${timing(cue, '.')}\n${karaokeText(cue)}\n`;
  });
  return `WEBVTT\n\n${blocks.join('\n')}`;
}
