/*
 * Gives each film its subtitles by the strongest evidence found. One pass over the subtitles fills
 * two lists per film, one for matching names and one for matching episodes. A last pass takes the
 * first list that holds something, so it has to wait until every subtitle is sorted in.
 */
import { type EpisodeNumber, episodeOfStem, isExtraStem } from './episodeNumber';
import { folderOf, spansFolders, stemOf } from './fileKinds';
import { stripLangTags } from './subtitleTags';

/** Names that "Show 03 [CHS]" starts with, the longest first: "Show 03", but not "Show 0". */
function startsOf(subtitleStem: string): readonly string[] {
  // The empty match at the end puts the whole stem first: "show 03 [chs]" gives itself, then "show
  // 03", then "show".
  const ends = Array.from(subtitleStem.matchAll(/[ ._-]|$/g), ({ index }) => index);
  return ends.reverse().map((end) => subtitleStem.slice(0, end));
}

/** Extras carry numbers of their own, which say nothing about episodes. */
const pairingNumber = (stem: string) => (isExtraStem(stem) ? null : episodeOfStem(stem));

/**
 * A missing season fits any: episode 3 alone matches season 2, episode 3.
 */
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
  type Film = (typeof films)[number];
  const filmsByStem = Map.groupBy(films, ({ stem }) => stem);
  const filmsByEpisode = Map.groupBy(films, ({ number }) => number?.episode);
  const manyFolders = spansFolders(media.map((file) => file.path ?? ''));

  for (const subtitle of subtitles) {
    const path = (subtitle.path ?? subtitle.name).normalize('NFC');
    // Place counts only when the films span folders. The closing slash keeps folder "Show 1" from
    // taking files of "Show 10".
    const reachable = (some: readonly Film[] = []) =>
      some.filter(
        ({ folder }) =>
          !manyFolders || folder === '' || !path.includes('/') || path.startsWith(`${folder}/`),
      );
    const stem = stemOf(subtitle.name);
    const bare = stripLangTags(stem);

    const names = [stem, bare].flatMap((name) => startsOf(name.toLowerCase()));
    // The longest start with a film in reach wins, so "Show 03.srt" goes to film "Show 03" before
    // film "Show".
    const named = names
      .sort((a, b) => b.length - a.length)
      .map((name) => reachable(filmsByStem.get(name)))
      .find((found) => found.length > 0);
    for (const film of named ?? []) film.byName.push(subtitle);

    const number = pairingNumber(bare);
    const numbered = reachable(number ? filmsByEpisode.get(number.episode) : []).filter(
      (film) => number && film.number && sameEpisode(number, film.number),
    );
    // Two candidates, such as episode 3 of seasons 1 and 2 for a subtitle without a season, leave
    // it unpaired by number.
    if (numbered.length === 1) numbered[0]?.byNumber.push(subtitle);
  }

  // A single match by name shuts out the film's matches by number.
  return new Map(
    films.map(({ file, byName, byNumber }) => [
      file,
      [byName, byNumber, films.length === 1 ? subtitles : []].find((found) => found.length > 0) ??
        [],
    ]),
  );
}
