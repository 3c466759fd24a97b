import { mkdir, readdir, readFile, stat, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { remove } from '../../data/remove';

/** What the results in a work folder were made from and with. */
export interface WorkClaim {
  /** The recording. */
  readonly audio: string;
  readonly model: string;
  readonly language: string;
}

const RESULTS = /^(?:chunk-|sherpa-|fluid-)/;

/** Whether an earlier run has written down a part of the recording, which the next one takes over. */
export async function hasResults(workDir: string): Promise<boolean> {
  const entries = await readdir(workDir).catch(() => []);
  return entries.some((entry) => RESULTS.test(entry) && !entry.includes('.part'));
}

/**
 * Takes a job's work folder over. What an earlier run has left there stays, as far as it fits: a
 * transcript must not be made of two recordings, languages or models.
 */
export async function claimWork(
  workDir: string,
  { audio, model, language }: WorkClaim,
): Promise<void> {
  await mkdir(workDir, { recursive: true });
  const { size, mtimeMs } = await stat(audio);
  await claim(workDir, 'source.txt', `${size} ${mtimeMs}`, '', /^/);
  await claim(workDir, 'model.txt', model, 'medium', RESULTS);
  await claim(workDir, 'language.txt', language, '', RESULTS);
}

async function claim(dir: string, name: string, value: string, unmarked: string, made: RegExp) {
  const mark = join(dir, name);
  const before = await readFile(mark, 'utf8').catch(() => unmarked);
  if (before === value) return;
  const left = (await readdir(dir)).filter((entry) => made.test(entry));
  await Promise.all(left.map((entry) => remove(join(dir, entry))));
  await writeFile(mark, value);
}
