/*
 * Starts a study session on whatever video the view shows, by handing startStudySession the view,
 * the appearance and the language store as one set of options. The host goes along with the view's
 * createVideoMask in place of its own, and the study parts with createDrills put in.
 */
import { createDrills } from '../drills';
import type { Opener } from '../frame';
import { STUDY_PARTS, type StudyHost, startStudySession, withChosenTranslation } from '../session';
import type { AppearanceStore } from '../stores/appearance';
import { materialLangs } from '../stores/materialLangs';
import type { StudySession } from '../stores/study';
import type { ViewControl } from './view/viewControl';

/** Studies the video that the view shows. */
export const startYoutubeStudy = ({
  host,
  view,
  appearance,
  opener,
}: {
  readonly host: StudyHost;
  readonly view: ViewControl;
  readonly appearance: AppearanceStore;
  readonly opener: Pick<Opener, 'openLine'>;
}): Promise<StudySession> => {
  // Asked anew on each call, as the view can move to another video; null means that no video page
  // is open.
  const currentId = () => view.get().watchId;
  return startStudySession(
    {
      platform: 'youtube',
      savedFrom: 'app',
      host: { ...host, createVideoMask: view.createVideoMask },
      createAdapter: (settings) => withChosenTranslation(view.createAdapter(settings), appearance),
      isWatchPage: () => currentId() !== null,
      currentEpisodeId: currentId,
      forceLang: materialLangs.youtube.get,
      watchForceLang: materialLangs.youtube.subscribe,
      openEpisode: opener.openLine,
    },
    { ...STUDY_PARTS, createDrills },
  );
};
