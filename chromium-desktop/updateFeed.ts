/*
 * Learns from a short text file in the feed's folder which build is the newest, then streams that
 * build to disk and checks it. The first function's result is the second's input, so the checksum
 * always comes from the feed and not from the download. Both get their fetch from the caller.
 */
import { createHash } from 'node:crypto';
import { open } from 'node:fs/promises';

type Fetch = (address: string, init?: RequestInit) => Promise<Response>;

export interface FoundBuild {
  readonly version: string;
  readonly address: string;
  /** Base64. */
  readonly sha512: string;
}

const CHANNEL_FILE = 'latest-linux.yml';

const failure = (message: string, code: string) => Object.assign(new Error(message), { code });

/** The newest build that the feed's folder holds. */
export async function readChannelFile(fetch: Fetch, feed: string): Promise<FoundBuild> {
  // The name is simply appended, so the feed has to end with a slash.
  const answer = await fetch(feed + CHANNEL_FILE, { cache: 'no-store' });
  if (answer.status === 404) {
    throw failure(`Cannot find ${CHANNEL_FILE}`, 'ERR_UPDATER_CHANNEL_FILE_NOT_FOUND');
  }
  if (!answer.ok) throw new Error(`HTTP ${answer.status}`);
  const text = await answer.text();
  // With the m flag a key counts only at the start of a line, so an indented `path:` is passed
  // over.
  const find = (key: string) => text.match(new RegExp(`^${key}: *['"]?([^'"\\n]+)`, 'm'))?.[1];
  const version = find('version');
  // It becomes the name of a folder.
  if (!version || !/^\d+(\.\d+)*(-[\w.]+)?$/.test(version)) {
    throw new Error(`${CHANNEL_FILE} names no version`);
  }
  const [path, sha512] = [find('path'), find('sha512')];
  if (!path?.endsWith('.tar.gz') || !sha512) {
    throw failure('No archive is listed', 'ERR_UPDATER_ZIP_FILE_NOT_FOUND');
  }
  return { version, address: new URL(path, feed).href, sha512 };
}

/** Loads the whole file, and accepts only the one that the feed lists. */
export async function downloadBuild(
  fetch: Fetch,
  { address, sha512 }: FoundBuild,
  target: string,
  onProgress: (percent: number) => void,
): Promise<void> {
  const answer = await fetch(address);
  if (!answer.ok || !answer.body) throw new Error(`HTTP ${answer.status}`);
  const size = Number(answer.headers.get('content-length'));
  const hash = createHash('sha512');
  const file = await open(target, 'w');
  try {
    let loaded = 0;
    // Starts below 0 so that 0 percent is told too. Without a content-length the percentage stays
    // -1 and onProgress is not called.
    let told = -1;
    for await (const bytes of answer.body) {
      hash.update(bytes);
      await file.write(bytes);
      loaded += bytes.length;
      const percent = size > 0 ? Math.floor((loaded / size) * 100) : told;
      if (percent !== told) onProgress(percent);
      told = percent;
    }
    await file.sync();
  } finally {
    await file.close();
  }
  // A file that fails here stays at the target; removing it is up to the caller.
  if (hash.digest('base64') !== sha512) {
    throw failure('sha512 checksum mismatch', 'ERR_CHECKSUM_MISMATCH');
  }
}
