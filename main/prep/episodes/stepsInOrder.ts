import { isFilled, sizeOf } from '../files';
import type { EpisodeFiles } from './episodeFiles';

export type StepName = 'download' | 'remux' | 'transcribe' | 'done';

type FileName = keyof EpisodeFiles;

interface Step {
  readonly name: StepName;
  /** What has to be on disk for it: one file of each group. */
  readonly needs: readonly (readonly FileName[])[];
  /** What it leaves there, whole or not at all. */
  readonly leaves: readonly FileName[];
}

/**
 * What preparing an episode consists of. The database remembers the step that a task is at. Whatever
 * ends it, a quit, a crash or somebody who deletes files, it goes on at that step, or at an earlier
 * one when something is missing on disk.
 */
export const STEPS: readonly Step[] = [
  // After a crash it goes on where the file ends. When the server has another file by then, or
  // cannot tell, it begins anew.
  { name: 'download', needs: [], leaves: ['raw'] },
  // The MP4 gets its name when it is whole, and only then the download is deleted. Without its name
  // it is made again.
  { name: 'remux', needs: [['raw', 'playable']], leaves: ['playable'] },
  // The recogniser goes on with its first unfinished chunk, out of `workDir`. The SRT is written
  // last: with it the step is done.
  { name: 'transcribe', needs: [['playable']], leaves: ['srt'] },
  // Whenever the sound has changed, the lines are fitted to it again.
  { name: 'done', needs: [['playable'], ['srt']], leaves: [] },
];

/** Nobody spoke in an episode whose transcript is empty, but sound is never empty. */
const isThere = async (files: EpisodeFiles, name: FileName) =>
  name === 'srt' ? (await sizeOf(files.srt)) !== undefined : isFilled(files[name]);

async function isPossible({ needs }: Step, files: EpisodeFiles): Promise<boolean> {
  for (const group of needs) {
    const present = await Promise.all(group.map((name) => isThere(files, name)));
    if (!present.includes(true)) return false;
  }
  return true;
}

/** Where a task goes on. `stored` is what the database remembers. */
export async function stepToRun(
  files: EpisodeFiles,
  stored: string | undefined,
): Promise<StepName> {
  const at = STEPS.findIndex(({ name }) => name === stored);
  for (const step of STEPS.slice(0, at + 1).reverse()) {
    if (await isPossible(step, files)) return step.name;
  }
  return 'download';
}

/** Checks what a step has left, and answers the one after it. */
export async function stepAfter(name: StepName, files: EpisodeFiles): Promise<StepName> {
  const at = STEPS.findIndex((step) => step.name === name);
  for (const left of STEPS[at]?.leaves ?? []) {
    if (!(await isThere(files, left))) throw new Error(`${name} left no ${left}`);
  }
  return STEPS[at + 1]?.name ?? 'done';
}
