// Which of its sound tracks a film plays.
import { findSoundTrack } from '../../../../../src/local/soundTracks';

interface SoundTrack {
  readonly language: string;
  enabled: boolean;
}

/** Only those that the browser can play are listed; one plays at a time. */
interface TrackedMedia extends HTMLMediaElement {
  readonly audioTracks?: Iterable<SoundTrack>;
}

/** Answers false where all tracks that could play are said to be in other languages. */
export function playTrackIn(media: TrackedMedia, lang: string): boolean {
  const tracks = [...(media.audioTracks ?? [])];
  const languages = tracks.map(({ language }) => language);
  const wanted = tracks[findSoundTrack(languages, lang)];
  if (!wanted) return !languages.some((language) => language !== '' && language !== 'und');
  if (!wanted.enabled) {
    for (const track of tracks) track.enabled = track === wanted;
  }
  return true;
}
