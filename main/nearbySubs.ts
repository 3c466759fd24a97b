import { basename, dirname, join } from 'node:path';
import { kindOf, pairSubtitles } from '../src/local/episodes';
import { list } from './listFolder';

export { pairSubtitles } from '../src/local/episodes';

const isMedia = (name: string) => ['video', 'audio'].includes(kindOf(name) ?? '');

/** Releases may keep subtitles in "Subs", and there in a folder for each film. */
const SUBTITLE_FOLDERS = [/^(?:subs?|subtitles?|字幕)$/i, /^/];

interface NearbyFile {
  readonly name: string;
  /** From the folder of the films. */
  readonly path: string;
}

/** The files of a folder, and of the folders in it that have these names, level by level. */
async function visibleFiles(
  folder: string,
  below = '',
  [opened, ...deeper] = SUBTITLE_FOLDERS,
): Promise<readonly NearbyFile[]> {
  const entries = await list(join(folder, below)).catch(() => []);
  const found = entries.map(async ({ name, dir }) => {
    const path = below + name;
    if (name.startsWith('.')) return [];
    if (!dir) return [{ name, path }];
    return opened?.test(name) ? visibleFiles(folder, `${path}/`, deeper) : [];
  });
  return (await Promise.all(found)).flat();
}

/** The given paths, followed by the subtitle files that lie beside their films and belong to them. */
export async function withNearbySubs(paths: readonly string[]): Promise<string[]> {
  // The same name may be stored in composed or decomposed form.
  const known = new Set(paths.map((path) => path.normalize('NFC')));
  const added: string[] = [];
  const media = paths.filter((path) => isMedia(basename(path)));

  for (const folder of new Set(media.map((path) => dirname(path)))) {
    const files = await visibleFiles(folder);
    const pairs = pairSubtitles(
      files.filter(({ name, path }) => isMedia(name) && path === name),
      files.filter((file) => kindOf(file.name) === 'subtitle'),
    );
    const given = new Set(media.map((path) => path.normalize('NFC')));
    for (const [film, subtitles] of pairs) {
      if (!given.has(join(folder, film.name).normalize('NFC'))) continue;
      for (const subtitle of subtitles) {
        const path = join(folder, subtitle.path);
        if (known.has(path.normalize('NFC'))) continue;
        known.add(path.normalize('NFC'));
        added.push(path);
      }
    }
  }
  return [...paths, ...added];
}
