// Transcripts as files: plain SubRip for everyone, and WebVTT that also tells when each character
// begins. `parseSrt` and `parseVtt` read them back.
import type { Cue } from '../cue';

function stamp(ms: number, point: ',' | '.'): string {
  const digits = (value: number, length: number) => `${Math.floor(value)}`.padStart(length, '0');
  const [hours, minutes, seconds] = [ms / 3_600_000, (ms / 60_000) % 60, (ms / 1000) % 60];
  const clock = [hours, minutes, seconds].map((value) => digits(value, 2)).join(':');
  return clock + point + digits(ms % 1000, 3);
}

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
