/*
 * Times the annotation of a thousand English lines, with and without their sense groups. Each time
 * is set against other work on the same lines, so that the limits depend less on the speed of the
 * machine. The episode is built once, outside the timing, and shared by all runs.
 */
import tagger from 'compromise/two';
import type { Episode } from '../../src/core/episode';
import { annotatePlainEpisode } from '../../src/text/annotation';
import { computeEnglishBreaks } from '../../src/text/senseGroups';
import type { Measurement } from '../measurement';

const SPEECH = [
  "I don't know why he decided to leave so quickly.",
  'When I was a child, we lived in a small house near the river.',
  'Can you pass me the salt and the pepper, please?',
  "We've been waiting for the bus for almost an hour.",
  'The man who lived next door has gone away.',
  'Yesterday I ran into an old friend at the library.',
  "What do you mean, it's over?",
  'He told me that he wanted to leave because the winters were too cold.',
  'No, wait!',
  'This is the first time I have travelled abroad on my own.',
];

const lines = Array.from({ length: 1000 }, (_, at) => SPEECH[at % SPEECH.length] ?? '');
const cues = lines.map((text, index) => {
  // Cues begin three seconds apart and last 2.9, so cue 2 runs from 6000 to 8900 and none overlaps
  // the next.
  const begin = index * 3000;
  return { index, begin, end: begin + 2900, text, ruby: [] };
});
const episode: Episode = {
  platform: 'local',
  id: 'bench',
  title: '',
  primary: { lang: 'en', label: '', cues },
  secondary: null,
};
const english = { id: 'en' };

async function timeOf(work: () => unknown): Promise<number> {
  const begin = performance.now();
  await work();
  return performance.now() - begin;
}

const annotateLines = () => annotatePlainEpisode(episode, english);

/** What the study does: it shows the lines, and groups them again once their breaks are known. */
async function annotateWithBreaks() {
  annotateLines();
  const answer = await computeEnglishBreaks(lines);
  // Without this, a failed grouping would be timed as a very fast one.
  if (!('breaks' in answer)) throw new Error(answer.error);
  // Breaks come in the order of `lines`, which is also the order of the cues, so the cue's number
  // finds its set.
  const breaks = answer.breaks.map((places) => new Set(places));
  annotatePlainEpisode(episode, english, (_, cue) => breaks[cue]);
}

const tagLines = () => lines.forEach((line) => void tagger(line));

/** The best runs of both, taken in turn. */
async function ratio(work: () => unknown, bare: () => unknown): Promise<number> {
  let [best, bareBest] = [Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY];
  for (let run = 0; run < 12; run++) {
    // The minimum drops the slow first runs and those that something else interrupted.
    best = Math.min(best, await timeOf(work));
    bareBest = Math.min(bareBest, await timeOf(bare));
  }
  return best / bareBest;
}

export const measurements: readonly Measurement[] = [
  {
    name: '1,000 English lines with their sense groups, against the bare tagger',
    unit: '×',
    atMost: 1.5,
    measure: () => ratio(annotateWithBreaks, tagLines),
  },
  {
    name: 'until the first line can be shown, against the whole',
    unit: '×',
    atMost: 0.2,
    // The first pass is also part of the whole: if the whole takes 500 ms, the lines alone must be
    // there within 100.
    measure: () => ratio(annotateLines, annotateWithBreaks),
  },
];
