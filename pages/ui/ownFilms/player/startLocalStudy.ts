/*
 * Starts a study session on what the local player has open: the player's feed supplies the
 * adapter, its session tells the current episode, and the usual study parts are taken with this
 * page's own drills. The saved lines are dealt with first, and the session starts once that
 * attempt has ended.
 */
import { beginWithSavedLines } from '../../../../src/saved';
import { createDrills } from '../../drills';
import type { Opener } from '../../frame';
import {
  currentStatPlatform,
  STUDY_PARTS,
  type StudyHost,
  startStudySession,
  withChosenTranslation,
} from '../../session';
import type { AppearanceStore } from '../../stores/appearance';
import { materialLangs } from '../../stores/materialLangs';
import type { StudySession } from '../../stores/study';
import type { LocalPlayer } from './localPlayer';

/** Studies what the local player plays. */
export async function startLocalStudy({
  host,
  player: { feed, session },
  appearance,
  opener,
}: {
  readonly host: StudyHost;
  readonly player: LocalPlayer;
  readonly appearance: AppearanceStore;
  readonly opener: Pick<Opener, 'openLine'>;
}): Promise<StudySession> {
  // A failure is only logged, so the film can still be studied.
  await beginWithSavedLines().catch((error) =>
    console.warn('[Tessaline] 收藏的分段没记上：', error),
  );
  return startStudySession(
    {
      platform: 'local',
      savedFrom: 'app',
      statPlatform: currentStatPlatform,
      host,
      createAdapter: () => withChosenTranslation(feed.createAdapter(), appearance),
      // An open episode is what counts as a watch page; a null id means there is none.
      isWatchPage: () => session.currentEpisodeId() !== null,
      currentEpisodeId: session.currentEpisodeId,
      forceLang: materialLangs.local.get,
      watchForceLang: materialLangs.local.subscribe,
      openEpisode: opener.openLine,
    },
    { ...STUDY_PARTS, createDrills },
  );
}
