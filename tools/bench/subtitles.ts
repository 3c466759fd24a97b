/*
 * Times the two subtitle parsers on generated films, as ratios, so that the speed of the machine
 * largely cancels out. `film` adds blocks in the given format until its predicate is satisfied.
 * One pair of measurements sets a parser against a package on 1,500 lines, the other sets a long
 * text against a short one to see how time grows with length.
 */
import { parse as parseWithPackage } from '@plussub/srt-vtt-parser';
import { parseSrt, parseVtt } from '../../src/core/subtitles';
import type { Measurement } from '../measurement';

const LINES = [
  'ごめん、寝ちゃっててさ。',
  '<i>I told you</i> not to go there.\nDid I?',
  '漢字(かんじ)の勉強は進んでる？',
  'No!',
];
const FILM_LINES = 1500;
const ROUNDS = 500;
const MEGABYTE = 1024 * 1024;

interface Format {
  readonly header: string;
  readonly point: string;
  readonly parse: (text: string) => unknown;
}
const srt: Format = { header: '', point: ',', parse: parseSrt };
const vtt: Format = { header: 'WEBVTT\n\n', point: '.', parse: parseVtt };

/**
 * Cuts the time out of an ISO date in UTC: 5500 becomes `00:00:05,500` in SubRip. The remainder
 * starts again from zero after a day, which the long films reach at cue 28,801.
 */
const clock = (ms: number, point: string) =>
  new Date(ms % 86_400_000).toISOString().slice(11, 23).replace('.', point);

function film({ header, point }: Format, isLongEnough: (lines: number, length: number) => boolean) {
  const blocks = [header];
  // The length is in UTF-16 units, without the header. It is tested before each block, so the text
  // ends with the block that reaches the limit.
  for (let count = 0, length = 0; !isLongEnough(count, length); count++) {
    const times = [count * 3000, count * 3000 + 2500].map((ms) => clock(ms, point)).join(' --> ');
    const block = `${count + 1}\n${times}\n${LINES[count % LINES.length]}\n\n`;
    length += block.length;
    blocks.push(block);
  }
  // A string put together from pieces would be joined at the first reading.
  return Buffer.from(blocks.join('')).toString();
}

function timeOf(run: () => unknown): number {
  const start = performance.now();
  run();
  return performance.now() - start;
}

/** The quickest of several runs: the machine has other work too. */
const quickest = (runs: number, run: () => unknown) =>
  Math.min(...Array.from({ length: runs }, () => timeOf(run)));

/** Turn by turn, so that both meet the same moments of the machine. */
const againstPackage = (format: Format) => () => {
  const text = film(format, (lines) => lines === FILM_LINES);
  let [ours, theirs] = [Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY];
  for (let round = 0; round < ROUNDS; round++) {
    ours = Math.min(
      ours,
      timeOf(() => format.parse(text)),
    );
    theirs = Math.min(
      theirs,
      timeOf(() => parseWithPackage(text)),
    );
  }
  return ours / theirs;
};

const withLength = (format: Format) => () => {
  const [short, long] = [5, 50].map((size) =>
    film(format, (_, length) => length >= size * MEGABYTE),
  ) as [string, string];
  // Ten times the text takes about ten times as long if parsing is linear, a hundred times if
  // quadratic.
  return quickest(3, () => format.parse(long)) / quickest(5, () => format.parse(short));
};

export const measurements: readonly Measurement[] = [
  { name: 'SubRip against a package', unit: '×', atMost: 1, measure: againstPackage(srt) },
  { name: 'WebVTT against a package', unit: '×', atMost: 1, measure: againstPackage(vtt) },
  { name: 'SubRip, 50 MB against 5 MB', unit: '×', atMost: 15, measure: withLength(srt) },
  { name: 'WebVTT, 50 MB against 5 MB', unit: '×', atMost: 15, measure: withLength(vtt) },
];
