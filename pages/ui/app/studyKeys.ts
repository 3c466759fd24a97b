/*
 * Gives the window the player's keys for one media element, plus an Escape that steps back one
 * level at a time. Both answer on a study route with no modal open. Nothing here takes the
 * listeners off again, so bind them once per window.
 */
import { escapeStackActive, isModalOpen } from '../kit';
import { bindPlayerKeys, keyedPlayerOf, type StudyHost } from '../session';
import { activeStudyMode, type StudyStore } from '../stores/study';
import { isStudyRoute, type Navigation } from './navigation';

/** The keys of the player, and Escape: out of a way of studying first, then out of the study. */
export function bindStudyPageKeys({
  navigation,
  media,
  store,
  host,
}: {
  readonly navigation: Navigation;
  readonly media: HTMLMediaElement;
  readonly store: StudyStore;
  readonly host: Pick<StudyHost, 'emit'>;
}): void {
  const isActive = () => isStudyRoute(navigation.get()) && !isModalOpen();
  bindPlayerKeys(
    window,
    keyedPlayerOf(() => media),
    isActive,
  );

  window.addEventListener('keydown', (event) => {
    if (event.key !== 'Escape' || event.repeat || event.isComposing || !isActive()) return;
    if (event.defaultPrevented || escapeStackActive() || document.fullscreenElement) return;
    const mode = activeStudyMode(store.get());
    // Cinema over an empty cue list doesn't count as a mode to step out of, so one Escape leaves
    // the study.
    if (mode && (mode !== 'cinema' || store.get().list.cues.length > 0)) host.emit.mode(mode);
    else navigation.leaveStudy();
  });
}
