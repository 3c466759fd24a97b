/*
 * Works out which subtitle file an episode would be studied with, by reading the candidates and
 * choosing among them without opening the episode or changing what is saved.
 */
import {
  candidateSubtitles,
  choosePrimarySubtitle,
  episodeSubtitleInputs,
  type SavedSubtitles,
  studiedLangOf,
  subtitleFileFor,
} from '../../../../../src/local/subtitles';
import type { OpenedFolder, OpenedMedia } from '../../openedFolders';
import { readSubtitleEntries } from '../../readSubtitles';
import type { WantedLanguages } from '../filmLanguage';

/**
 * Splits at both kinds of slash: `films\one/a.srt` gives `a.srt`.
 */
const nameOf = (path: string) => path.split(/[\\/]/).at(-1) ?? path;

/** The file with which an episode would be studied if it were opened now; null for none. */
export async function openingSubtitle(
  source: OpenedFolder,
  episode: OpenedMedia,
  saved: SavedSubtitles,
  wanted: WantedLanguages,
): Promise<string | null> {
  // A remembered file from outside the source wins and is named without being read.
  if (saved.outside?.primary !== undefined) return nameOf(saved.outside.primary);
  const read = await readSubtitleEntries(episodeSubtitleInputs(source, episode, saved));
  const files = read.map((file) => subtitleFileFor(file, saved.encoding));
  const candidates = candidateSubtitles(files, episode, saved);
  // The language comes from the candidates and must be settled before one is chosen.
  const studyLang = studiedLangOf(candidates, wanted);
  return choosePrimarySubtitle(candidates, studyLang, saved.primary)?.sub.name ?? null;
}
