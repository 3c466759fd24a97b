/*
 * Turns SubRip text into cues in three stages: line ends are made alike, blocks are found by their
 * timing rows, and each block becomes a cue or is skipped. Within a block, styles go first, then
 * references are decoded, then readings in parentheses are lifted out, so that ruby offsets fit
 * the final text.
 */
import type { Cue } from '../cue';
import { ARROW, forEachTimedBlock, inOrder, LONE_RETURN } from './blocks';
import { decodeReferences, hasPlainSigns } from './characterReferences';
import { plainTime } from './plainTime';
import { removeTags } from './removeTags';
import { mergeParenRuby } from './ruby';

const TIME = /(?<!\d)(\d{1,3}):(\d{2}):(\d{2})(?:[,.](\d{1,3}))?/;
const STYLE_TAG = /<\/?(?:[ibus]|font|span)(?:[\s/][^>]*)?>/gi;
const OVERRIDE = /\{\\[^}]*\}/g;

function parseTime(text: string): number | undefined {
  const plain = plainTime(text);
  // NaN fails this comparison, so other shapes go on to the slower expression.
  if (plain >= 0) return plain;
  const match = TIME.exec(text);
  if (!match) return undefined;
  const [, hours, minutes, seconds, fraction = ''] = match;
  const whole = (Number(hours) * 60 + Number(minutes)) * 60 + Number(seconds);
  // Digits count from the left: "5" is 500 ms and "05" is 50 ms.
  return whole * 1000 + Number(fraction.padEnd(3, '0'));
}

function withoutStyles(payload: string): string {
  if (!payload.includes('>') && !payload.includes('}')) return payload;
  return payload
    .split('\n')
    .map((line) => removeTags(OVERRIDE, '}', removeTags(STYLE_TAG, '>', line)))
    .filter(Boolean)
    .join('\n');
}

/** Reads SubRip text. Blocks without a readable time or without text are left out. */
export function parseSrt(input: string): Cue[] {
  if (!input.includes(ARROW)) return [];
  const cues: Cue[] = [];
  const isPlain = hasPlainSigns(input);
  // Returns before a line feed must go first: turned into line feeds one by one, \r\r\n would add
  // empty rows.
  forEachTimedBlock(
    LONE_RETURN.test(input) ? input.replace(/(?<!\r)\r+\n/g, '\n').replaceAll('\r', '\n') : input,
    // WebVTT under a wrong name has notes between its subtitles.
    { isBlank: (line) => line.trim() === '', runsOn: !/^\s*WEBVTT/.test(input) },
    (block) => {
      const begin = parseTime(block.begin);
      const end = parseTime(block.end);
      if (begin === undefined || end === undefined) return;
      const written = withoutStyles(block.payload);
      // Decoded only after the tags are gone, so an escaped &lt;i&gt; stays as text.
      const shown = isPlain ? written : decodeReferences(written);
      if (shown.trim() === '') return;
      const { text, ruby } = mergeParenRuby(shown, []);
      cues.push({ index: cues.length, begin, end, text, ruby });
    },
  );
  return inOrder(cues);
}
