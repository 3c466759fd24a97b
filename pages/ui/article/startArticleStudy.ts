/*
 * Starts a study session on the open article, with the reader as its adapter and the usual study
 * parts plus the drills. Reader values are passed as functions, so the session asks for them anew
 * and can go from one article to the next without a restart.
 */
import { createDrills } from '../drills';
import type { Opener } from '../frame';
import { PAUSE_BETWEEN_PLAYS, STUDY_PARTS, type StudyHost, startStudySession } from '../session';
import { materialLangs } from '../stores/materialLangs';
import type { StudySession } from '../stores/study';
import type { ArticleReader } from './aloud/articleReader';

/** Studies the article that is open. */
export const startArticleStudy = ({
  host,
  reader,
  opener,
}: {
  readonly host: StudyHost;
  readonly reader: ArticleReader;
  readonly opener: Pick<Opener, 'openLine'>;
}): Promise<StudySession> =>
  startStudySession(
    {
      platform: 'local',
      savedFrom: 'app',
      statPlatform: () => 'article',
      // Worked out at each call, so the pause follows a change of pace.
      repeatGap: () => PAUSE_BETWEEN_PLAYS * reader.pace(),
      host,
      createAdapter: reader.createAdapter,
      // An open article, known by its id, takes the part of a watch page.
      isWatchPage: () => reader.episodeId() !== null,
      currentEpisodeId: reader.episodeId,
      forceLang: materialLangs.article.get,
      watchForceLang: materialLangs.article.subscribe,
      openEpisode: opener.openLine,
    },
    { ...STUDY_PARTS, createDrills },
  );
