import { worksBeforeSignIn } from '../../../../src/account/worksBeforeSignIn';
import type { StudyAction } from '../../../../src/keys/appKeys';
import {
  activeStudyMode,
  gateFlashText,
  isCinemaLayout,
  isPanelOut,
  isSecondaryOff,
  type LineRunControl,
  NO_CURRENT_LINE,
  panelTabsStore,
  SECONDARY_OFF,
  type StudyMode,
  type StudyStore,
  type StudyTab,
  settingsOverlayLink,
} from '../../stores/study';
import { setCinema } from '../../stores/subtitlePlace';
import type { CreateWordSpeaker, PanelModels } from '../givenParts';
import { bindStudyKeys, TYPING_MARK } from '../keys';
import { nextEpisodeWaits } from '../nextEpisodeWaits';
import { createCardOnScreen } from '../wordCard/cardOnScreen';
import type { StudyCommands, StudyControl } from './commands';
import { createLearningSidebar, patchList, type SidebarLinks } from './learningSidebar';
import { createShortNotice } from './shortNotice';
import type {
  Repeats,
  SessionAction,
  SidebarEvents,
  StudyHost,
  StudyKeyHandlers,
  SubtitleBarEvents,
  WordCard,
  WordCardEvents,
} from './studyHost';
import { createHostSubtitleBar, type HostSubtitleBar } from './subtitleBar';

export interface AppHostOptions extends PanelModels, Partial<SidebarLinks> {
  readonly createWordSpeaker: CreateWordSpeaker;
  /** Only the line in the study language is shown. */
  monoOnly?(): boolean;
  /** The learning panel lies over the study as a drawer. */
  drawerMode(): boolean;
  /** Where study keys are pressed: the page's window when absent. */
  readonly keyTarget?: EventTarget;
  /** Whether the study keys are live at all. */
  active(): boolean;
  /** Another layer waits for Escape. */
  escapeHeld?(): boolean;
  openUrl(address: string): void;
  /** While saved lines are heard in a row, the way to the next line leads to the next of them. */
  readonly lineRun?: LineRunControl;
  /** The application's version. */
  readonly version: string;
  readonly createVideoMask?: StudyHost['createVideoMask'];
  readonly recorder?: StudyHost['recorder'];
}

export interface AppHost extends StudyHost {
  /** Takes the study's keys from a child window too, such as the panel's own. Returns its undo. */
  listenTo(childWindow: EventTarget): () => void;
  /** The learner works on a line, or hears it again or among saved ones: the next episode waits. */
  isBusy(): boolean;
  /** Nothing of the study plays until the learner wants it, also where it only rests now. */
  pause(): void;
}

/** Stands between the page's one study store and the session that runs. */
export function createAppHost(store: StudyStore, options: AppHostOptions): AppHost {
  const links: SidebarLinks = {
    shownTabs: options.shownTabs ?? panelTabsStore,
    settingsOverlay: options.settingsOverlay ?? settingsOverlayLink,
  };
  const flash = createShortNotice(store);
  let subtitles: HostSubtitleBar | undefined;
  let subtitleEvents: SubtitleBarEvents | undefined;
  let sidebarEvents: SidebarEvents | undefined;
  let card: WordCard | undefined;
  let cardEvents: WordCardEvents | undefined;
  let keys: StudyKeyHandlers<SessionAction> | undefined;
  let isTyping = false;
  let repeats: Repeats | undefined;

  /** The run through the expressions jumps about in the episode. The learner's own line is this. */
  let quickFrom = 0;

  const isInRun = () => Boolean(options.lineRun?.get());
  function control(id: StudyControl) {
    const wasQuick = store.get().toggles.quick;
    if (isInRun() && id === 'prev') options.lineRun?.previous();
    else if (isInRun() && id === 'next') options.lineRun?.next();
    else subtitleEvents?.onControl(id);
    // Only now, since in a text it begins where the learner has scrolled to.
    if (id === 'quick' && !wasQuick) quickFrom = Math.max(0, store.get().list.active);
  }
  const isGated = () => store.get().gate !== null;

  function switchMode(mode: StudyMode) {
    if (mode !== 'cinema') {
      control(mode);
      return;
    }
    // The session follows this setting, as all of the page does.
    void setCinema(!isCinemaLayout(store.get()));
    control('mode');
  }

  /** Between these two the session changes over by itself. */
  const isTyped = (mode: StudyMode) => mode === 'practice' || mode === 'dictation';

  function mode(wanted: StudyMode) {
    if (isGated()) return;
    if (card?.isOpen()) card.close();
    const current = activeStudyMode(store.get());
    const changesOver = current !== null && isTyped(current) && isTyped(wanted);
    if (current && current !== wanted && !changesOver) switchMode(current);
    switchMode(wanted);
  }

  const selectTab = (tab: StudyTab) => patchList(store, { tab });

  function openTab(tab: StudyTab) {
    // It is shown in its own window, whatever stands on the page.
    if (isPanelOut.get()) {
      selectTab(tab);
      return;
    }
    links.settingsOverlay.close();
    if (isCinemaLayout(store.get())) void setCinema(false);
    selectTab(tab);
    if (options.drawerMode()) store.patch({ drawer: true });
    else if (!store.get().list.visible) control('sidebar');
  }

  function toggleExplainDrawer() {
    const { drawer, list } = store.get();
    const isOpen = drawer && list.tab === 'explain';
    if (!isOpen) selectTab('explain');
    store.patch({ drawer: !isOpen });
  }

  function act(action: StudyAction) {
    const state = store.get();
    if (isGated()) {
      if (worksBeforeSignIn(action)) control(action);
      else flash.show(gateFlashText(state));
    } else if (isInRun() && worksBeforeSignIn(action)) {
      control(action);
    } else if (action === 'cinema') {
      mode('cinema');
    } else if (action === 'maskSecondary' && isSecondaryOff(state)) {
      flash.show(SECONDARY_OFF);
    } else if (action === 'saveLine' && state.lineSaved === null) {
      flash.show(NO_CURRENT_LINE);
    } else if (action === 'explain' && (isPanelOut.get() || isCinemaLayout(state))) {
      openTab('explain');
    } else if (action === 'explain' && options.drawerMode()) {
      toggleExplainDrawer();
    } else {
      keys?.action(action);
    }
  }

  const keyHandlers: StudyKeyHandlers = {
    enabled: () => keys?.enabled() === true || (isGated() && store.get().list.cues.length > 0),
    action: act,
    typing: (event) => keys?.typing(event) === true,
    flowStep: (key) => keys?.flowStep(key) === true,
  };

  const listenTo = (target: EventTarget) =>
    bindStudyKeys(
      target,
      keyHandlers,
      () => keys !== undefined && options.active(),
      options.escapeHeld,
    );

  listenTo(options.keyTarget ?? window);

  const emit: StudyCommands = {
    control,
    action(id) {
      if (keyHandlers.enabled()) act(id);
      else if (id === 'explain') openTab('explain');
    },
    mode,
    stopDrill() {
      const { toggles, list } = store.get();
      const current = activeStudyMode(store.get());
      if (list.stuckRunning) emit.stuckPlay();
      if (toggles.quick) {
        // First back, so that the line of the drill does not count as one that the film has come to.
        emit.line(quickFrom);
        control('quick');
      } else if (current && current !== 'cinema') control(current);
    },
    drillKey: (key) => void keys?.typing({ key }),

    word(block, rect, from = 'app') {
      store.patch({ cardAt: { block, rect, from } });
      subtitleEvents?.onWordClick(block, rect);
    },
    cardSave: (isSaved) => cardEvents?.onSave(isSaved),
    cardSeen: () => cardEvents?.onSeen(),
    cardClose: () => card?.close(),
    say: () => void card?.say(),

    line: (cue) => sidebarEvents?.onCue(cue),
    cueSave: (cue) => sidebarEvents?.onCueSave(cue),
    savedOpen: (word) => sidebarEvents?.onSavedOpen(word),
    savedRemove: (id) => sidebarEvents?.onSavedRemove(id),
    lineOpen: (line) => sidebarEvents?.onLineOpen(line),
    lineRemove: (id) => sidebarEvents?.onLineRemove(id),
    stuckOpen: (line) => sidebarEvents?.onStuckOpen(line),
    stuckRemove: (id) => sidebarEvents?.onStuckRemove(id),
    stuckPlay: () => sidebarEvents?.onStuckPlay(),
    segment: (segment) => sidebarEvents?.onSavedSegment(segment),
    linesSync: () => sidebarEvents?.onLinesSync(),

    speed: (rate, isFinal) => subtitleEvents?.onSpeed(rate, isFinal),
    repeatCount: (count) => subtitleEvents?.onRepeatCount(count),
    barHeight(fontVw, isFinal) {
      const { display } = store.get();
      if (display.settings && display.settings.fontVw !== fontVw) {
        store.patch({ display: { ...display, settings: { ...display.settings, fontVw } } });
      }
      if (isFinal) subtitleEvents?.persist({ fontVw });
      else subtitleEvents?.draft({ fontVw });
    },
    shadowTake: (key) => subtitleEvents?.onShadowTake(key),

    tab: selectTab,
    openTab,
    drawer: (drawer) => store.patch({ drawer }),
    gate: () => subtitleEvents?.onGate(),
    flash: flash.show,
    refreshView: () => subtitles?.refreshView(),
  };

  return {
    createPanel(events) {
      subtitleEvents = events;
      subtitles = createHostSubtitleBar(store, flash, () => options.monoOnly?.() === true);
      return subtitles;
    },
    createSidebar(events, caps) {
      sidebarEvents = events;
      return createLearningSidebar(store, links, options, events, caps);
    },
    createCard(events) {
      cardEvents = events;
      card = createCardOnScreen(store, options.createWordSpeaker, events);
      return card;
    },
    ...(options.createVideoMask && { createVideoMask: options.createVideoMask }),
    ...(options.recorder && { recorder: options.recorder }),
    bindKeys(handlers) {
      keys = handlers;
      return () => {
        if (keys === handlers) keys = undefined;
      };
    },
    bindRepeats(bound) {
      repeats = bound;
      return () => {
        if (repeats === bound) repeats = undefined;
      };
    },
    isBusy: () =>
      nextEpisodeWaits(store.get(), {
        isInRun: isInRun(),
        isRepeating: repeats?.isOn() === true,
      }),
    pause: () => repeats?.pause(),
    setTyping(on) {
      // The button that began the drill would be pressed again by whoever ends a line with Enter.
      // Fields keep the caret: a flow comes to its drill by itself.
      if (on && !isTyping) document.activeElement?.closest('button')?.blur();
      isTyping = on;
      document.documentElement.toggleAttribute(TYPING_MARK, on);
    },
    openUrl: options.openUrl,
    version: () => options.version,
    listenTo,
    emit,
  };
}
