// Makes the sound of films playable that browsers cannot decode.
import { mkdir, readdir, stat } from 'node:fs/promises';
import { dirname, join, parse } from 'node:path';
import { GIGABYTE } from '../../../src/bytes/gigabyte';
import { findSoundIn, soundTracksOf } from '../../../src/local/soundTracks';
import type { FilmCopies, PreparedFiles } from '../../../src/reader/records';
import { shareRun } from '../../../src/state/sharedRun';
import { withNearbySubs } from '../../files/subtitlesBesideFilms';
import { folderNameOf, touch } from '../files';
import { prepFolders } from '../whereDownloadsLie';
import { hasRoomForCopy, isDiskFull } from './freeSpaceNeeded';
import { type Media, soundTrackIn } from './media';
import { isWholeMp4 } from './wholeMp4';

interface AudioFixerDeps {
  readonly media: Media;
  /** Where the playable copies lie. */
  readonly dir: string;
  readonly grant: (path: string) => Promise<void> | void;
  readonly onProgress: (percent: number, file: string) => void;
  readonly onDone: () => void;
}

/** What browsers can't decode of the sound that films have. */
const NEEDS_FIX = ['ac3', 'eac3', 'dts', 'truehd', 'mp2', 'alac'];

/** Whoever plays a copy uses it, also long after it was made. */
export async function noteFixedUse(userData: string, file: string): Promise<void> {
  const folder = dirname(file);
  if (dirname(folder) === prepFolders(userData).filmCopies) await touch(folder);
}

export interface AudioFixer {
  /** Answers a copy with sound, in a language if the film has several, and the subtitles of the film. */
  fix(file: string, lang?: string): Promise<PreparedFiles>;
  copiesOf(file: string, lang: string): Promise<FilmCopies>;
  /** The folders of copies that are being made, that are new, and that play. */
  busyFolders(): ReadonlySet<string>;
  /** The application ends: nothing is converted any more. */
  stopAll(): void;
}

/** Each sound track has a copy of its own. */
const copyName = (file: string, track: number) =>
  `${parse(file).name}${track === 0 ? '' : `.${track}`}.mp4`;

export function createAudioFixer(deps: AudioFixerDeps): AudioFixer {
  const { media, dir, grant, onProgress, onDone } = deps;
  /** By copy: two at once would write to the same one. */
  const running = new Map<string, Promise<PreparedFiles>>();
  const quitting = new AbortController();
  let lastMade: string | undefined;
  let lastPlayed: string | undefined;

  async function makeCopy(file: string, track: number, copy: string, durationMs: number) {
    const { size } = await stat(file);
    const folder = dirname(copy);
    const full = () => {
      const gigabytes = (size / GIGABYTE).toFixed(1);
      return { ok: false, reason: `硬盘空间不够，要留出 ${gigabytes} GB` } as const;
    };
    await mkdir(folder, { recursive: true });
    if (!(await isWholeMp4(copy))) {
      if (!(await hasRoomForCopy(size, folder))) return full();
      let last = -1;
      const follow = (ms: number) => {
        const percent = durationMs > 0 ? Math.min(99, Math.floor((ms / durationMs) * 100)) : 0;
        if (percent !== last) onProgress(percent, file);
        last = percent;
      };
      try {
        await media.fixAudio(file, copy, follow, quitting.signal, track);
      } catch (error) {
        if (isDiskFull(error)) return full();
        throw error;
      }
    }
    lastMade = folder;
    await touch(folder);
    onDone();
    await grant(folder);
    const [, ...subtitles] = await withNearbySubs([file]);
    for (const subtitle of subtitles) await grant(subtitle);
    return { ok: true, paths: [copy, ...subtitles] } as const;
  }

  async function fix(file: string, lang: string): Promise<PreparedFiles> {
    const { streams, durationMs } = await media.probe(file);
    const track = Math.max(0, findSoundIn(streams, lang));
    const sound = soundTracksOf(streams)[track];
    if (!sound) return { ok: false, reason: '这个文件没有音轨' };
    const codec = sound.codec_name ?? '';
    if (!NEEDS_FIX.includes(codec))
      return { ok: false, reason: `这个文件的音轨（${codec}）转不了` };

    const copy = join(dir, await folderNameOf(file), copyName(file, track));
    return shareRun(running, copy, () => makeCopy(file, track, copy, durationMs));
  }

  return {
    fix: (file, lang = '') =>
      fix(file, lang).catch((error) => {
        console.warn('[Tessaline] 转音轨失败：', file, error);
        return { ok: false, reason: '转音轨失败' };
      }),
    async copiesOf(file, lang) {
      const folder = join(dir, await folderNameOf(file));
      const copies = await readdir(folder).catch(() => []);
      // Most films have none, and needn't be probed.
      if (copies.length === 0) return { folder, file: null };
      const copy = join(folder, copyName(file, await soundTrackIn(media, file, lang)));
      if (running.has(copy) || !(await isWholeMp4(copy))) return { folder, file: null };
      lastPlayed = folder;
      await touch(folder);
      await grant(folder);
      return { folder, file: copy };
    },
    stopAll: () => quitting.abort(),
    busyFolders: () =>
      new Set(
        [...[...running.keys()].map(dirname), lastMade, lastPlayed].filter(
          (folder) => folder !== undefined,
        ),
      ),
  };
}
