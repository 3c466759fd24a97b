import type { Cue, RubySpan } from '../cue';
import { ARROW, forEachTimedBlock, inOrder, LONE_RETURN } from './blocks';
import { decodeReferences } from './characterReferences';
import { plainTime } from './plainTime';
import { removeTags } from './removeTags';
import { mergeParenRuby } from './ruby';

// Many files write a comma for the point, as SubRip does.
const TIME = /(?:(\d{1,2}):)?(\d{2}):(\d{2})[.,](\d{3})/;
const STAMP = new RegExp(`^<${TIME.source}>$`);
const TAG = /<[^>]*>/g;
/** A payload with more than styles and voices. */
const TELLING_TAG = /<(?:ruby>|\d)/;
const READING_START = /^<rt(?:\.[^>]*)?>$/;
/** An identifier that ends like this tells the line's begin in the standard recording. */
const REFERENCE = /(?:^|\s)ref:(\d+)$/;

/** When a character begins, in milliseconds; null where nothing tells. */
type Start = number | null;

export interface VttPayload {
  readonly text: string;
  readonly ruby: readonly RubySpan[];
  /** One for each UTF-16 unit of the text; empty where the payload tells no times. */
  readonly starts: readonly Start[];
}

function timeOf(match: RegExpExecArray | null): number | null {
  if (!match) return null;
  const [, hours = '0', minutes, seconds, ms] = match;
  return ((Number(hours) * 60 + Number(minutes)) * 60 + Number(seconds)) * 1000 + Number(ms);
}

function parseTime(text: string): number | null {
  const plain = plainTime(text);
  return plain >= 0 ? plain : timeOf(TIME.exec(text));
}

/** Reads the lines below a timing: ruby, and the times inside the text. Other tags are dropped. */
function readPayload(payload: string): VttPayload {
  if (!TELLING_TAG.test(payload)) {
    const text = decodeReferences(removeTags(TAG, '>', payload));
    return { ...mergeParenRuby(text, []), starts: [] };
  }

  const ruby: { start: number; end: number; reading: string }[] = [];
  const starts: Start[] = [];
  let text = '';
  let clock: Start = null;
  let rubyStart: number | null = null;
  let reading: string | null = null;

  function add(written: string) {
    const part = decodeReferences(written);
    if (reading !== null) {
      reading += part;
      return;
    }
    text += part;
    if (clock !== null) while (starts.length < text.length) starts.push(clock);
  }

  function readTag(tag: string) {
    const stamp = timeOf(STAMP.exec(tag));
    if (stamp !== null) {
      clock = stamp;
      while (starts.length < text.length) starts.push(null);
    } else if (tag === '<ruby>') rubyStart = text.length;
    else if (READING_START.test(tag)) {
      if (rubyStart === null) return;
      ruby.push({ start: rubyStart, end: text.length, reading: '' });
      reading = '';
    } else if (tag === '</rt>') {
      const span = ruby.at(-1);
      if (span && reading !== null) span.reading = reading;
      reading = null;
    } else if (tag === '</ruby>') {
      rubyStart = null;
      reading = null;
    }
  }

  for (let at = 0; at < payload.length; ) {
    const open = payload.indexOf('<', at);
    const close = open < 0 ? -1 : payload.indexOf('>', open);
    if (close < 0) {
      add(payload.slice(at));
      break;
    }
    add(payload.slice(at, open));
    readTag(payload.slice(open, close + 1));
    at = close + 1;
  }

  const merged = mergeParenRuby(
    text,
    ruby.filter((span) => span.reading !== ''),
  );
  return { ...merged, starts: merged.text === text ? starts : [] };
}

/** A start for every character, within the cue and never going back. */
export function timesOf(
  starts: readonly Start[],
  length: number,
  begin: number,
  end: number,
): readonly number[] | undefined {
  if (starts.length !== length || starts.every((start) => start === null)) return undefined;
  let time = begin;
  return starts.map((start) => {
    if (start !== null) time = Math.max(time, Math.min(end, start));
    return time;
  });
}

const countOf = (text: string, part: RegExp) => text.match(part)?.length ?? 0;

/** Returns are the line ends of a file that has few others, and litter in any other file. */
const withoutReturns = (text: string) =>
  text.replaceAll('\r', countOf(text, /\r(?!\n)/g) > countOf(text, /\n/g) ? '\n' : '');

/** Reads WebVTT text. Blocks without a readable time or without text are left out. */
export function parseVtt(input: string): Cue[] {
  if (!input.includes(ARROW)) return [];
  const cues: Cue[] = [];
  forEachTimedBlock(
    LONE_RETURN.test(input) ? withoutReturns(input) : input,
    { isBlank: (line) => line === '', runsOn: false },
    (block) => {
      const begin = parseTime(block.begin);
      const end = parseTime(block.end);
      if (begin === null || end === null) return;
      const { text, ruby, starts } = readPayload(block.payload);
      if (text.trim() === '') return;
      const times = timesOf(starts, text.length, begin, end);
      const ref = REFERENCE.exec(block.identifier)?.[1];
      cues.push({
        index: cues.length,
        begin,
        end,
        text,
        ruby,
        ...(times && { times }),
        ...(ref && { ref: Number(ref) }),
      });
    },
  );
  return inOrder(cues);
}
