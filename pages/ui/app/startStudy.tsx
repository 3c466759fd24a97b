/*
 * Builds the study store, the host around it and what goes with both: the parked study, the line
 * run, the mastered expressions and, where there are accounts, the AI explainer. The result is a
 * slice of the frame, in which `studyParts` gathers what the study views draw with and the actions
 * they may call. Each call of `startStudy` builds a new store and binds keys and listeners again,
 * so it belongs in the start of the page.
 */
import { scopedDbName } from '../../../src/account/scopedDatabases';
import { hasAccounts } from '../../../src/account/secondServer';
import { createObservable } from '../../../src/state/observable';
import { createResultCache } from '../../../src/storage/resultCache';
import { translationRequests } from '../../../src/translation';
import { createVideoMask } from '../../../src/videoMask';
import { type AppFrame, createLineRun } from '../frame';
import { escapeStackActive, isModalOpen } from '../kit';
import { createAppHost, createShadowRecorder, STUDY_PARTS } from '../session';
import type { SettingsPanel, SettingsTools } from '../settings';
import { createMasteredExpressions, type MasteredExpressions } from '../stores/masteredExpressions';
import { createStudyStore, type StudyStore, watchMtFailures } from '../stores/study';
import {
  AI_ANSWERS_KEPT,
  type AiExplainer,
  closeWithLines,
  createAiExplainer,
  LearningPanel,
  type ParkedStudy,
} from '../study';
import { shareStudiedLine } from './shareStudiedLine';
import { bindStudyPageKeys } from './studyPageKeys';

/** What stands between this page and the background page. */
export interface Runtime {
  /**
   * Taken from the function that uses it, so the two types can't drift apart.
   */
  readonly onReply: Parameters<typeof watchMtFailures>[1];
  getManifest(): { readonly version: string };
}

interface StudyDeps extends Pick<AppFrame, 'bridge' | 'navigation' | 'opener' | 'share' | 'tell'> {
  readonly runtime: Runtime;
  readonly settingsTools: SettingsTools;
  readonly settingsPanel: Pick<SettingsPanel, 'open'>;
  /** The learning panel lies over the page. */
  readonly isPanelDrawer: () => boolean;
}

/** The one study of the application: what is studied in it changes with the pages. */
export function startStudy(
  deps: StudyDeps,
): Pick<AppFrame, 'study' | 'studyParts' | 'parked' | 'lineRun' | 'known'> {
  const { bridge, runtime, navigation, opener, settingsTools, share, tell } = deps;
  const store = createStudyStore();
  watchMtFailures(store, runtime.onReply);
  const parked = createObservable<ParkedStudy | null>(null);
  const lineRun = createLineRun({ opener, navigation, store, parked });
  // `STUDY_PARTS` is spread first, so the entries named here win over its own. `active` is a
  // function because its answer changes: a page without media, an open modal or the quick run each
  // make it false.
  const host = createAppHost(store, {
    ...STUDY_PARTS,
    lineRun,
    recorder: createShadowRecorder(bridge.shadow),
    openUrl: bridge.openPage,
    version: runtime.getManifest().version,
    // The run through the expressions has its own keys.
    active: () =>
      navigation.get().page.media !== undefined && !isModalOpen() && !store.get().toggles.quick,
    escapeHeld: escapeStackActive,
    // The film fills its own box, and the line over the picture lies outside of it.
    createVideoMask: (events) =>
      createVideoMask(document, events, { homeOf: (video) => video.parentElement }),
    drawerMode: deps.isPanelDrawer,
  });
  const { listenTo } = bindStudyPageKeys({ navigation, store, host });
  const known = loadMasteredExpressions(bridge.reader, tell);
  // Stays undefined without accounts, and the panel and `studyParts` then get no explainer.
  const ai = hasAccounts() ? startAiExplainer(store) : undefined;

  function shareLine(index: number) {
    // Pauses first, if the page has media. `shareStudiedLine` then returns without a picture when
    // the index has no cue or no episode is loaded.
    navigation.get().page.media?.pause();
    shareStudiedLine(store, share, index);
  }
  const { appearance, floatSettings, settings } = settingsTools;
  return {
    study: { store, host },
    parked,
    lineRun,
    known,
    studyParts: {
      appearance,
      captionLook: floatSettings,
      look: { appearance, settings, switchTranslation },
      openSubtitleSettings: () => deps.settingsPanel.open('subtitles'),
      // `place` is spread first, so it can't replace the props set after it.
      panel: (place) => (
        <LearningPanel
          {...place}
          known={known}
          ai={ai}
          onQuickDrill={() => host.emit.control('quick')}
          onShare={shareLine}
        />
      ),
      known,
      ai,
      shareLine,
      lineRun,
      listenToLines: lineRun.listen,
      copyText: bridge.reader.copyText,
      globalWindow: { ...bridge.global, hasPanes: bridge.platform === 'darwin' },
      listenTo,
    },
  };
}

function loadMasteredExpressions(
  reader: AppFrame['bridge']['reader'],
  tell: AppFrame['tell'],
): MasteredExpressions {
  const known = createMasteredExpressions(reader, tell);
  // Catches its own failure, so the first load and the listener can both drop the promise without
  // an unhandled rejection.
  const load = () =>
    known.load().catch((error) => console.warn('[Tessaline] 熟了的说法读不到：', error));
  void load();
  reader.onChanged(load); // another machine may have sent some
  return known;
}

function startAiExplainer(store: StudyStore): AiExplainer {
  // The database name goes in as a function, so it is not worked out on this line.
  const ai = createAiExplainer({
    answers: createResultCache(() => scopedDbName('kiv-ai-answers'), AI_ANSWERS_KEPT),
  });
  closeWithLines(ai, store);
  localStorage.removeItem('wq-ai-explain'); // the answers of all accounts, in older releases
  return ai;
}

/**
 * A failure is logged and swallowed, so the promise resolves either way and the caller can't tell.
 * `startStudy` may use this constant above its declaration because it runs only after the module
 * has been evaluated.
 */
const switchTranslation = (enabled: boolean) =>
  translationRequests
    .configure({ patch: { enabled } })
    .catch((error) => console.error('[Tessaline] 机翻没切成：', error));
