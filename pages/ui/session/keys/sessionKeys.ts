/*
 * Connects the study keys to the session. The host asks the drills about typed and flow keys, and
 * one-key actions end up at the controls, except that `explain` and `shadow` are looked at here
 * first.
 */
import { isOverlayLayout } from '../../../../src/settings/allDefaults';
import type { Controls } from '../controls';
import type { SessionAction } from '../screens/studyHost';
import { isStudying, type Study } from '../study';

/** Brings up the explanation of the line, or puts the panel away that shows it already. */
function toggleExplanation(study: Study, controls: Controls) {
  const list = study.screens()?.sidebar;
  if (!list) return;
  const { tabExplain, sidebar, insideSidebar } = study.settings();
  // The two layouts keep their visibility in separate settings.
  const isVisible = isOverlayLayout(study.settings()) ? insideSidebar : sidebar;
  const isShown = isVisible && list.tab() === 'explain' && !list.settingsOpen();
  if (tabExplain) list.setTab('explain');
  // With the tab enabled and the panel open on another tab, switching the tab is enough. The
  // control is used when the explanation is in view already or the panel is hidden.
  if (!tabExplain || isShown || !isVisible) controls.use('sidebar');
}

/** Takes the study keys until the undo that it returns. */
export function bindSessionKeys(study: Study, controls: Controls): () => void {
  const act = (action: SessionAction) => {
    if (action === 'explain') {
      study.count('feature', 'explain');
      toggleExplanation(study, controls);
    } else if (action === 'shadow' && study.drills().micKey()) study.count('feature', 'shadow');
    else controls.use(action);
  };
  return study.host.bindKeys({
    // Holds back the one-key actions only; `bindStudyKeys` asks `flowStep` and `typing` before it.
    enabled: () =>
      isStudying(study) &&
      study.config.isWatchPage() &&
      study.running() !== null &&
      !study.drills().isTyping(),
    action: act,
    typing: (event) => study.drills().key(event),
    flowStep: (key) => study.drills().flowStep(key),
  });
}
