// Which season a folder or file is, by its name, and of which show.

import { HAN_NUMBER, numberOf } from '../hanNumbers';
import { cleanTitle } from './cleanNames';

const SEASON_MARKS: readonly RegExp[] = [
  /(?<![a-z\d])s(\d{1,2})(?=$|[^a-z\d]|e\d)/i,
  /(?<![a-z])season[ ._-]*(\d{1,2})/i,
  new RegExp(`第\\s*(\\d{1,2}|${HAN_NUMBER})\\s*季`),
  /シーズン\s*(\d{1,2})/,
];

/** The season that a name speaks of. */
export function seasonOf(name: string): number | null {
  for (const mark of SEASON_MARKS) {
    const number = mark.exec(name)?.[1];
    const season = number && numberOf(number);
    if (season) return season;
  }
  return null;
}

/** The show's title within the name of one of its seasons; empty where only the season is named. */
export const stripSeason = (name: string): string =>
  cleanTitle(
    SEASON_MARKS.reduce(
      (rest, mark) => rest.replace(new RegExp(mark, `g${mark.flags}`), ' '),
      name,
    ),
  ).title;

/** The show that a season belongs to, by the season's folder or else by the one around it. */
export const showOfSeason = (season: string, parent: string): string =>
  stripSeason(season) || cleanTitle(parent).title;

/** The show whose seasons these files lie in; null unless that is one show with several. */
export function showOfFiles(paths: readonly string[]): string | null {
  const shows = new Map<string, string>();
  for (const path of paths) {
    const folders = path.split(/[\\/]/).slice(0, -1);
    const at = folders.findLastIndex((name) => seasonOf(name) !== null);
    if (at < 0) return null;
    const season = folders.slice(0, at + 1).join('/');
    shows.set(season, showOfSeason(folders[at] ?? '', folders[at - 1] ?? ''));
  }
  const [show, ...others] = shows.values();
  const isOne = others.every((other) => other.toLowerCase() === show?.toLowerCase());
  return show && others.length > 0 && isOne ? show : null;
}

export const isSeasonDir = (name: string): boolean =>
  seasonOf(name) !== null ||
  /^(?:season|series|s)\s*\d|^\d+$/i.test(name) ||
  /第.{1,4}[季期部]|シーズン/.test(name);

export const isEpisodeDir = (name: string): boolean =>
  /^(?:(?:e|ep)\s*\d+|第\s*\d+\s*[集话話]|\d+)$/i.test(name.trim());
