import type { Navigation } from '../frame';
import { escapeStackActive } from '../kit';
import type { AppHost } from '../session';
import { activeStudyMode, type StudyState, type StudyStore } from '../stores/study';

/** Escape leads out of a way of studying first; where there is none, out of the study. */
function modeToLeave(state: StudyState) {
  const mode = activeStudyMode(state);
  return mode === 'cinema' && state.list.cues.length === 0 ? null : mode;
}

/** Hears Escape while something is studied, after all that opens over it. */
export function leaveByEscape({
  navigation,
  store,
  host,
  isActive,
}: {
  readonly navigation: Navigation;
  readonly store: StudyStore;
  readonly host: Pick<AppHost, 'emit'>;
  readonly isActive: () => boolean;
}): void {
  window.addEventListener('keydown', (event) => {
    if (event.key !== 'Escape' || event.repeat || event.isComposing || !isActive()) return;
    if (event.defaultPrevented || escapeStackActive() || document.fullscreenElement) return;
    const mode = modeToLeave(store.get());
    if (mode) host.emit.mode(mode);
    else navigation.back();
  });
}
