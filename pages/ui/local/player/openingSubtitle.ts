/*
 * Works out a subtitle's name without opening the episode: a saved outside path answers at once,
 * otherwise the episode's subtitle entries are read, narrowed to candidates and put through the
 * primary choice.
 */
import {
  candidateSubtitles,
  choosePrimarySubtitle,
  episodeSubtitleInputs,
  type SavedSubtitles,
  subtitleFileFor,
} from '../../../../src/local/subtitles';
import type { StudyLang } from '../../../../src/settings/langPacks';
import type { OpenedMedia, OpenedSource } from '../localSources';
import { readSubtitleEntries } from '../readSubtitles';

/**
 * Splits at both kinds of separator, so "films\a.srt" and "films/a.srt" both give "a.srt".
 */
const nameOf = (path: string) => path.split(/[\\/]/).at(-1) ?? path;

/** The file with which an episode would be studied if it were opened now; null for none. */
export async function openingSubtitle(
  source: OpenedSource,
  episode: OpenedMedia,
  saved: SavedSubtitles,
  studyLang: StudyLang,
): Promise<string | null> {
  // Answered before any subtitle is read.
  if (saved.outside?.primary !== undefined) return nameOf(saved.outside.primary);
  const read = await readSubtitleEntries(episodeSubtitleInputs(source, episode, saved));
  const files = read.map((file) => subtitleFileFor(file, saved.encoding));
  const candidates = candidateSubtitles(files, episode, saved);
  return choosePrimarySubtitle(candidates, studyLang, saved.primary)?.sub.name ?? null;
}
