import { basename, dirname, join } from 'node:path';
import { isMediaFile, kindOf, pairSubtitles } from '../../src/local/films';
import { list } from './listFolder';

async function visibleFiles(folder: string) {
  const entries = await list(folder).catch(() => []);
  return entries.filter((entry) => !entry.dir && !entry.name.startsWith('.'));
}

/** The given paths, followed by the subtitle files that lie beside their films and belong to them. */
export async function withNearbySubs(paths: readonly string[]): Promise<string[]> {
  // The same name may be stored in composed or decomposed form.
  const known = new Set(paths.map((path) => path.normalize('NFC')));
  const added: string[] = [];
  const media = paths.filter((path) => isMediaFile(basename(path)));

  for (const folder of new Set(media.map((path) => dirname(path)))) {
    const files = await visibleFiles(folder);
    const pairs = pairSubtitles(
      files.filter((file) => isMediaFile(file.name)),
      files.filter((file) => kindOf(file.name) === 'subtitle'),
    );
    const given = new Set(media.map((path) => path.normalize('NFC')));
    for (const [film, subtitles] of pairs) {
      if (!given.has(join(folder, film.name).normalize('NFC'))) continue;
      for (const subtitle of subtitles) {
        const path = join(folder, subtitle.name);
        if (known.has(path.normalize('NFC'))) continue;
        known.add(path.normalize('NFC'));
        added.push(path);
      }
    }
  }
  return [...paths, ...added];
}
