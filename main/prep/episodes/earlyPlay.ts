import { open, readFile } from 'node:fs/promises';
import { mp4HeadPlan } from '../audio';
import { isFilled } from '../files';
import type { EpisodeDeps, EpisodeRun } from './episodeRun';

const EARLY_BYTES = 512 * 1024;
/** How much more has to arrive until the lines are fitted again, once there is more of it. */
const PARTIAL_STEP = 8 * 1024 * 1024;

/** Its tables come last, so that nobody can play it before it is whole. */
async function isTableAtEnd(file: string, total: number): Promise<boolean> {
  try {
    const opened = await open(file);
    try {
      const head = new Uint8Array(4096);
      const { bytesRead } = await opened.read(head, 0, head.length, 0);
      return mp4HeadPlan(head.subarray(0, bytesRead), total)?.kind === 'tail';
    } finally {
      await opened.close();
    }
  } catch {
    return false;
  }
}

export interface EarlyPlay {
  readonly paths: readonly string[];
  /** The subtitles as they were when the download was done. */
  shownLines(): string | undefined;
}

/**
 * Hands over an episode whose transcript is there while its sound still arrives. Answers nothing when
 * it has to be whole first. Settles by itself when the download ends.
 */
export async function playEarly(
  { growing, aligner, events, grant, earlyBytes = EARLY_BYTES }: EpisodeDeps,
  run: EpisodeRun,
): Promise<EarlyPlay | undefined> {
  const { item, files, origin } = run;
  const hasVtt = await isFilled(files.vtt);
  if (!growing || origin === 'auto' || !(hasVtt || (await isFilled(files.srt)))) return undefined;
  // From now on the player may get the file at any moment.
  run.keepRaw = true;
  const isThere = await growing.reached(files.raw, earlyBytes);
  const { total = 0 } = growing.get(files.raw) ?? {};
  if (!isThere || (await isTableAtEnd(files.raw, total))) {
    run.keepRaw = false;
    return undefined;
  }
  await grant(files.dir);
  let fitting = Promise.resolve();
  let shown: string | undefined;
  run.afterDownload = async () => {
    await fitting;
    shown = await readFile(files.vtt, 'utf8').catch(() => undefined);
  };
  if (hasVtt && aligner) {
    const arriving = { ...files, playable: files.raw };
    const fitLines = async (size: number) => {
      if (!(await aligner.partial(arriving, size))) return;
      events.subtitle({ key: item.key, path: files.vtt });
    };
    fitting = fitLines(total);
    let fittedAt = growing.get(files.raw)?.received ?? 0;
    run.onBytes = (received, size) => {
      const step = fittedAt < 4 * earlyBytes ? earlyBytes : PARTIAL_STEP;
      if (received - fittedAt < step) return;
      fittedAt = received;
      fitting = fitting.then(() => fitLines(size));
    };
    await fitting;
  }
  return { paths: [files.raw, hasVtt ? files.vtt : files.srt], shownLines: () => shown };
}
