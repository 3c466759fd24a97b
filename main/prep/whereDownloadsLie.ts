// What stays on the disk of all that is loaded and written down. It belongs to the machine, not to an
// account: whoever signs out leaves it here.
import { join } from 'node:path';

export interface PrepFolders {
  /** Sound and transcripts of episodes, each episode in a folder of its own. */
  readonly episodes: string;
  /** Playable copies of the learner's films, each in a folder of its own. */
  readonly filmCopies: string;
  readonly filmTranscripts: string;
  readonly videoTranscripts: string;
  /** What recognises speech. */
  readonly models: string;
}

export const prepFolders = (userData: string): PrepFolders => ({
  episodes: join(userData, 'reader-media'),
  filmCopies: join(userData, 'media-fixed'),
  filmTranscripts: join(userData, 'local-transcripts'),
  videoTranscripts: join(userData, 'yt-transcripts'),
  models: join(userData, 'models'),
});
