import { type EpisodeNumber, episodeOfStem, isExtraStem } from './episodeNumber';
import { folderOf, spansFolders, stemOf } from './fileNames';
import { stripLangTags } from './subtitleTags';

/** "Show 03 [CHS]" starts with the name "Show 03", "Show 030" does not. */
const startsWithName = (subtitleStem: string, mediaStem: string) =>
  subtitleStem.startsWith(mediaStem) &&
  (subtitleStem.length === mediaStem.length ||
    ' ._-'.includes(subtitleStem.charAt(mediaStem.length)));

/** Extras carry numbers of their own, which say nothing about episodes. */
const pairingNumber = (stem: string) => (isExtraStem(stem) ? null : episodeOfStem(stem));

const sameEpisode = (a: EpisodeNumber, b: EpisodeNumber) =>
  a.episode === b.episode && (a.season === null || b.season === null || a.season === b.season);

export interface NamedFile {
  readonly name: string;
  /** Below the opened folder, joined by "/"; files of one folder need none. */
  readonly path?: string;
}

/** Which subtitles belong to which film: by name, else by episode, else all to the only film. */
export function pairSubtitles<Media extends NamedFile, Subtitle extends NamedFile>(
  media: readonly Media[],
  subtitles: readonly Subtitle[],
): Map<Media, readonly Subtitle[]> {
  const films = media.map((file) => {
    const stem = stemOf(file.name);
    return {
      file,
      stem: stem.toLowerCase(),
      number: pairingNumber(stem),
      folder: folderOf(file.path ?? ''),
      byName: [] as Subtitle[],
      byNumber: [] as Subtitle[],
    };
  });
  const manyFolders = spansFolders(media.map((file) => file.path ?? ''));

  for (const subtitle of subtitles) {
    const path = (subtitle.path ?? subtitle.name).normalize('NFC');
    const reachable = films.filter(
      ({ folder }) =>
        !manyFolders || folder === '' || !path.includes('/') || path.startsWith(`${folder}/`),
    );
    const stem = stemOf(subtitle.name);
    const bare = stripLangTags(stem);

    const named = reachable.filter((film) =>
      [stem, bare].some((name) => startsWithName(name.toLowerCase(), film.stem)),
    );
    const longest = Math.max(...named.map((film) => film.stem.length));
    for (const film of named) if (film.stem.length === longest) film.byName.push(subtitle);

    const number = pairingNumber(bare);
    const numbered = reachable.filter(
      (film) => number && film.number && sameEpisode(number, film.number),
    );
    if (numbered.length === 1) numbered[0]?.byNumber.push(subtitle);
  }

  return new Map(
    films.map(({ file, byName, byNumber }) => [
      file,
      [byName, byNumber, films.length === 1 ? subtitles : []].find((found) => found.length > 0) ??
        [],
    ]),
  );
}
