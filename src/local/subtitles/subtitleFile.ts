/*
 * Turns the bytes of a subtitle file into cues with a language and, where they apply, a Chinese
 * variant and a half for each of two languages. The order is fixed: decode, parse, drop scrolled
 * rows, detect the language, split, and only then join rows. Callers that come through
 * subtitleFileFor get cached results, kept for each input object and encoding.
 */
import type { Cue } from '../../core/cue';
import type { Track } from '../../core/episode';
import { detectScript, parseAss, parseSrt, parseVtt } from '../../core/subtitles';
import { decodeText } from '../../textEncoding';
import { splitPairs } from './bilingualSubtitles';
import { splitFromChinese } from './bilingualWithChinese';
import { type ChineseVariant, guessChineseVariant } from './chineseVariant';
import type { SubtitleEncoding } from './encodingMenu';
import { detectSubtitleLanguage, type FileLanguage } from './fileLanguage';
import { joinRows } from './joinRows';
import type { LanguageHalf } from './languageHalf';
import { withoutScrolledRows } from './scrolledRows';

/** A subtitle file as it was read. */
export interface SubtitleInput {
  /** Below the opened folder, joined by "/". A file added from elsewhere begins with "/". */
  readonly path: string;
  readonly name: string;
  readonly bytes: Uint8Array;
}

export interface SubtitleFile {
  readonly path: string;
  readonly name: string;
  readonly lang: FileLanguage;
  /** For files that hold Chinese. */
  readonly variant?: ChineseVariant;
  readonly encoding: SubtitleEncoding;
  /**
   * Set when decoding leaves too many broken characters; only then does a saved encoding apply.
   */
  readonly suspicious: boolean;
  /**
   * The whole text, with both languages in it even when the file was split.
   */
  readonly cues: readonly Cue[];
  /** For files in two languages. */
  readonly split?: readonly LanguageHalf[];
}

/** What a file gives for one of the lines. */
export interface ChosenTrack {
  readonly sub: SubtitleFile;
  readonly track: Track;
}

type Parser = (text: string) => readonly Cue[];

const PARSERS: ReadonlyMap<string, Parser> = new Map([
  ['srt', parseSrt],
  ['ass', parseAss],
  ['ssa', parseAss],
  ['vtt', parseVtt],
]);

/**
 * Needs a character before the last dot: "a.SRT" gives the SubRip parser, ".srt" and "noname" give
 * none.
 */
const parserOfName = (name: string) =>
  PARSERS.get(name.match(/.\.([^.]+)$/)?.[1]?.toLowerCase() ?? '');

function parserOfText(text: string): Parser {
  if (/^\s*WEBVTT/.test(text)) return parseVtt;
  return /\[(?:Events|Script Info)\]/i.test(text) ? parseAss : parseSrt;
}

/** Names are often wrong, so the text decides when the name's format finds nothing. */
function parseCues(name: string, text: string): readonly Cue[] {
  const named = parserOfName(name);
  const cues = named?.(text) ?? [];
  if (cues.length > 0) return cues;
  const sniffed = parserOfText(text);
  // The same parser would find nothing a second time, so the empty result stands.
  return sniffed === named ? cues : sniffed(text);
}

const chineseLinesOf = (cues: readonly Cue[]) =>
  cues
    .flatMap(({ text }) => text.split('\n'))
    .filter((line) => detectScript(line) === 'zh')
    .join('');

export function parseSubtitleFile(
  { path, name, bytes }: SubtitleInput,
  chosenEncoding?: SubtitleEncoding,
): SubtitleFile {
  const { text, encoding, suspicious } = decodeText(bytes, chosenEncoding);
  const parsed = withoutScrolledRows(parseCues(name, text));
  const found = detectSubtitleLanguage(parsed);
  // Works on the cues before their rows are joined, as the language detection does.
  const split =
    found === 'bilingual'
      ? splitFromChinese(parsed)
      : splitPairs(parsed, found === 'zh' ? 'zh' : 'ja');
  // A split wins over the detected language, even if detection named a single one.
  const lang = split ? 'bilingual' : found;
  const cues = joinRows(parsed);
  // Only the Chinese half of a split file may speak for the variant; without Chinese the member is
  // left out.
  const chinese = lang === 'zh' ? cues : split?.find((half) => half.lang === 'zh')?.cues;
  return {
    path,
    name,
    lang,
    encoding,
    suspicious,
    cues,
    ...(split && { split }),
    ...(chinese && { variant: guessChineseVariant(name, chineseLinesOf(chinese)) }),
  };
}

/**
 * Keyed by the input object and not by its path, so results go when the input does, and a new
 * object is parsed afresh.
 */
const parsedFiles = new WeakMap<SubtitleInput, Map<SubtitleEncoding | 'auto', SubtitleFile>>();

function parseOnce(input: SubtitleInput, encoding?: SubtitleEncoding): SubtitleFile {
  const known = parsedFiles.get(input) ?? new Map();
  parsedFiles.set(input, known);
  const file = known.get(encoding ?? 'auto') ?? parseSubtitleFile(input, encoding);
  known.set(encoding ?? 'auto', file);
  return file;
}

/** Read once for each encoding. One that the learner chose serves only files that need it. */
export function subtitleFileFor(
  input: SubtitleInput,
  savedEncoding?: SubtitleEncoding,
): SubtitleFile {
  // The automatic reading comes first because it tells whether the saved encoding is needed at
  // all.
  const file = parseOnce(input);
  return savedEncoding && file.suspicious ? parseOnce(input, savedEncoding) : file;
}
