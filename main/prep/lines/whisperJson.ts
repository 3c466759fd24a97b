import { isRecord } from '../../../src/outsideData/checks';
import type { TimedToken } from './timedText';

const SLICE = 32_768;
const [TAB, LINE_FEED, RETURN, SPACE] = [0x09, 0x0a, 0x0d, 0x20];

/**
 * Every byte as one character. A token may hold half a character, so the file is no UTF-8; and its
 * texts may hold line feeds as they are, which JSON doesn't allow. Outside of texts spaces do as well.
 */
function textOfBytes(raw: Uint8Array): string {
  const plain = new Uint8Array(raw.length);
  let length = 0;
  for (let at = 0; at < raw.length; at++) {
    const byte = raw[at] as number;
    const isSpace = byte === TAB || byte === LINE_FEED || byte === RETURN;
    if (byte >= SPACE || isSpace) plain[length++] = isSpace ? SPACE : byte;
  }
  let text = '';
  for (let at = 0; at < length; at += SLICE) {
    const slice = plain.subarray(at, Math.min(length, at + SLICE));
    text += String.fromCharCode.apply(null, slice as unknown as number[]);
  }
  return text;
}

interface WhisperToken {
  readonly text: string;
  readonly start: number;
  readonly to: number;
}

const isMarker = (text: string) => text.startsWith('[_') && text.endsWith(']');

function recordsIn(value: unknown, member: string): Record<string, unknown>[] {
  const list = isRecord(value) ? value[member] : undefined;
  if (!Array.isArray(list)) throw new Error(`whisper's output has no ${member}`);
  return list.filter(isRecord);
}

function timesOf({ offsets }: Record<string, unknown>, before: number) {
  const { from, to } = isRecord(offsets) ? offsets : {};
  const start = typeof from === 'number' ? from : before;
  return { start, to: typeof to === 'number' ? to : start };
}

/**
 * The tokens of one chunk of whisper.cpp's full JSON output. The program reads on past the end of a
 * chunk; what begins beyond `to` belongs to the next one.
 */
export function readWhisperJson(
  raw: Uint8Array,
  from = 0,
  to = Number.POSITIVE_INFINITY,
): TimedToken[] {
  const tokens: WhisperToken[] = [];
  for (const segment of recordsIn(JSON.parse(textOfBytes(raw)), 'transcription')) {
    for (const token of recordsIn(segment, 'tokens')) {
      const { text, t_dtw: aligned } = token;
      if (typeof text !== 'string' || isMarker(text)) continue;
      const times = timesOf(token, tokens.at(-1)?.start ?? timesOf(segment, from).start);
      // In hundredths of a second; -1 where the program could not align.
      const start = typeof aligned === 'number' && aligned >= 0 ? aligned * 10 : times.start;
      tokens.push({ text, start, to: times.to });
    }
  }
  return tokens
    .map(({ text, start, to: last }, index) => ({
      bytes: Uint8Array.from(text, (character) => character.charCodeAt(0)),
      start,
      end: Math.max(start, tokens[index + 1]?.start ?? last),
    }))
    .filter(({ start }) => start >= from && start < to);
}
