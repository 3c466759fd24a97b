import { createHash } from 'node:crypto';
import { readdir } from 'node:fs/promises';
import { extname, join } from 'node:path';
import { truncate } from '../../../src/core/truncate';
import type { StoredItem } from '../../../src/reader/records';
import type { AlignedFiles } from '../alignment';

/** Everything that is kept of an episode, in a folder of its own. */
export interface EpisodeFiles extends AlignedFiles {
  /** As it was downloaded. */
  readonly raw: string;
  /** What is played: the same, unless that is an MP3, in which places are hard to find. */
  readonly playable: string;
  readonly srt: string;
  /** The language of the transcript, where it was transcribed. */
  readonly language: string;
  readonly workDir: string;
  readonly wav: string;
}

const AUDIO_EXTENSIONS = ['.mp3', '.m4a', '.aac', '.ogg', '.opus', '.wav', '.mp4'];
const MAX_TITLE = 80;

/** Devices on Windows, whatever ending follows. */
const DEVICE = /^(?:con|prn|aux|nul|com[\d¹²³]|lpt[\d¹²³])(?=[. ]|$)/i;

/** A title as the name of a file on any system, before its ending. */
export function safeName(title: string): string {
  const name = truncate(title.replace(/[\\/:*?"<>|\s\p{Cc}]+/gu, ' ').trim(), MAX_TITLE).trim();
  // A name of nothing but dots is another folder.
  if (/^[. ]*$/.test(name)) return 'episode';
  return DEVICE.test(name) ? `_${name}` : name;
}

export function audioExt(url: string, type: string | null): string {
  const extension = extname(URL.parse(url)?.pathname ?? '').toLowerCase();
  if (AUDIO_EXTENSIONS.includes(extension)) return extension;
  return /mp4|m4a|aac/i.test(type ?? '') ? '.m4a' : '.mp3';
}

/**
 * By the key under which its files were begun: feeds may give an episode another one. The log names
 * episodes by their folder, too, since a key may hold the credential of a private feed.
 */
export const episodeFolder = (mediaDir: string, filesKey: string): string =>
  join(mediaDir, createHash('sha1').update(filesKey).digest('hex').slice(0, 16));

/** Transcripts first: they stay when the sound goes. */
const KNOWN_NAMES = [
  /^(.+)\.srt$/,
  /^(.+)\.std\.vtt$/,
  /^(.+)\.vtt$/,
  /^(.+)\.wqsg$/,
  /^(.+?)(?:\.tmp)?\.(?:mp3|m4a|aac|ogg|opus|wav|mp4)(?:\.keep)?$/,
];

/**
 * The name that the files of a folder share. Feeds change the titles of their episodes; the files
 * keep the one they were begun with.
 */
async function nameInFolder(dir: string): Promise<string | undefined> {
  const entries = await readdir(dir).catch(() => []);
  for (const pattern of KNOWN_NAMES) {
    for (const entry of entries) {
      const name = pattern.exec(entry)?.[1];
      if (name) return name;
    }
  }
  return undefined;
}

export async function findEpisodeFiles(
  dir: string,
  item: Pick<StoredItem, 'title' | 'audioUrl' | 'audioType'>,
): Promise<EpisodeFiles> {
  const base = join(dir, (await nameInFolder(dir)) ?? safeName(item.title));
  const extension = audioExt(item.audioUrl ?? '', item.audioType);
  const raw = base + extension;
  const workDir = join(dir, 'work');
  return {
    dir,
    raw,
    playable: extension === '.mp3' ? `${base}.mp4` : raw,
    srt: `${base}.srt`,
    language: join(dir, 'language.txt'),
    vtt: `${base}.vtt`,
    wqsg: `${base}.wqsg`,
    std: `${base}.std.vtt`,
    workDir,
    wav: join(workDir, 'audio.wav'),
  };
}

interface Place {
  readonly mediaDir: string;
  readonly store: { filesKey(itemKey: string): string };
}

export const folderOf = ({ mediaDir, store }: Place, itemKey: string): string =>
  episodeFolder(mediaDir, store.filesKey(itemKey));

export const filesOf = (place: Place, item: StoredItem): Promise<EpisodeFiles> =>
  findEpisodeFiles(folderOf(place, item.key), item);
