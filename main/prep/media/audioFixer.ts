// Makes the sound of films playable that browsers cannot decode.
import { mkdir, stat } from 'node:fs/promises';
import { dirname, join, parse } from 'node:path';
import type { PreparedFiles } from '../../../src/reader/records';
import { withNearbySubs } from '../../nearbySubs';
import { folderNameOf, isFilled, touch } from '../files';
import { freeBytes, isDiskFull } from './diskSpace';
import type { Media } from './media';

interface AudioFixerDeps {
  readonly media: Media;
  /** Where the playable copies lie. */
  readonly dir: string;
  readonly grant: (path: string) => Promise<void> | void;
  readonly onProgress: (percent: number) => void;
  readonly onDone: () => void;
}

const NEEDS_FIX = ['ac3', 'eac3', 'dts'];
const GIGABYTE = 1_000_000_000;

/** Where the playable copies lie, each in a folder of its own. */
export const fixedDirOf = (userData: string): string => join(userData, 'media-fixed');

/** Whoever plays a copy uses it, also long after it was made. */
export async function noteFixedUse(userData: string, file: string): Promise<void> {
  const folder = dirname(file);
  if (dirname(folder) === fixedDirOf(userData)) await touch(folder);
}

export interface AudioFixer {
  /** Answers a copy with sound, and the subtitles of the film. */
  fix(file: string): Promise<PreparedFiles>;
  /** The folder of the copy that was asked for last: it is being made or played. */
  busyFolders(): ReadonlySet<string>;
}

export function createAudioFixer(deps: AudioFixerDeps): AudioFixer {
  const { media, dir, grant, onProgress, onDone } = deps;
  /** By film: two at once would write to the same copy. */
  const running = new Map<string, Promise<PreparedFiles>>();
  let busy: ReadonlySet<string> = new Set();

  async function makeCopy(file: string, copy: string, durationMs: number) {
    let last = -1;
    await media.fixAudio(file, copy, (ms) => {
      const percent = durationMs > 0 ? Math.min(99, Math.floor((ms / durationMs) * 100)) : 0;
      if (percent !== last) onProgress(percent);
      last = percent;
    });
  }

  async function fix(file: string): Promise<PreparedFiles> {
    const { streams, durationMs } = await media.probe(file);
    const sound = streams.find(({ codec_type }) => codec_type === 'audio');
    if (!sound) return { ok: false, reason: '这个文件没有音轨' };
    const codec = sound.codec_name ?? '';
    if (!NEEDS_FIX.includes(codec))
      return { ok: false, reason: `这个文件的音轨（${codec}）转不了` };

    const { size } = await stat(file);
    const folder = join(dir, await folderNameOf(file));
    const copy = join(folder, `${parse(file).name}.mp4`);
    const full = () => {
      const gigabytes = (size / GIGABYTE).toFixed(1);
      return { ok: false, reason: `硬盘空间不够，要留出 ${gigabytes} GB` } as const;
    };
    busy = new Set([folder]);
    await mkdir(folder, { recursive: true });
    if (!(await isFilled(copy))) {
      if ((await freeBytes(folder)) < size * 1.2) return full();
      try {
        await makeCopy(file, copy, durationMs);
      } catch (error) {
        if (isDiskFull(error)) return full();
        throw error;
      }
    }
    await touch(folder);
    onDone();
    await grant(folder);
    const [, ...subtitles] = await withNearbySubs([file]);
    for (const subtitle of subtitles) await grant(subtitle);
    return { ok: true, paths: [copy, ...subtitles] };
  }

  return {
    fix(file) {
      const known = running.get(file);
      if (known) return known;
      const fixing = fix(file)
        .catch((error): PreparedFiles => {
          console.warn('[Tessaline] 转音轨失败：', file, error);
          return { ok: false, reason: '转音轨失败' };
        })
        .finally(() => running.delete(file));
      running.set(file, fixing);
      return fixing;
    },
    busyFolders: () => busy,
  };
}
