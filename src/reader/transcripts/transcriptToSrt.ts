import type { Cue } from '../../core/cue';
import { cuesToSrt, parseSrt, parseVtt } from '../../core/subtitles';
import { parseJsonSegments } from './jsonSegments';
import { transcriptFormatOf } from './pickTranscript';

const CJK = String.raw`[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}ー、。！？「」『』（）・…]`;
const INNER_BLANKS = new RegExp(`(?<=${CJK})\\s+(?=${CJK})`, 'gu');

/** Some hosts put a blank between all Japanese characters, and break lines inside sentences. */
const tidyLine = (text: string) =>
  text
    .replace(/(?<!\s)\s*\n\s*/g, ' ')
    .replace(INNER_BLANKS, '')
    .trim();

function readCues(text: string, type: string): readonly Cue[] {
  switch (transcriptFormatOf(type)) {
    case 'srt':
      return parseSrt(text);
    case 'vtt':
      return parseVtt(text);
    case 'json':
      return parseJsonSegments(text);
    default:
      return [];
  }
}

/** A feed's transcript as SubRip text; null when no line is left. Throws on broken JSON. */
export function transcriptToSrt(text: string, type: string): string | null {
  const cues = readCues(text, type)
    .map((cue) => ({ ...cue, text: tidyLine(cue.text) }))
    .filter((cue) => cue.text !== '');
  return cues.length > 0 ? cuesToSrt(cues) : null;
}
