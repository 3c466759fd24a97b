/*
 * Builds the subtitle panel and the sidebar, joins their events to the services of the session,
 * keeps them in step with the settings, and takes them down. Mounting hands the new screens over
 * through deps.use first and then tells them everything, since the functions that fill them ask
 * the study for its screens. A refresh repeats the part that settings, account and notices decide,
 * and does nothing while no screens are up.
 */
import { findSavedCue } from '../../../src/core/findSavedLine';
import { isOverlayLayout } from '../../../src/settings/allDefaults';
import { TAB_SETTING_KEYS } from '../../../src/settings/choices/panelTabs';
import { isRepeating } from '../../../src/settings/choices/speedAndRepeat';
import { episodeKeyOf } from '../../../src/studyRecords';
import type { ExplainService } from '../../../src/text/requests';
import { translatorName } from '../../../src/translation';
import type { LineTarget, StudyState } from '../stores/study';
import type { Controls, SignInGate } from './controls';
import { capsWith } from './drillsInStudy';
import { runGuarded } from './runGuarded';
import { openSavedLine, openSavedWord, type SavedThings } from './saved';
import type { SessionSettings } from './sessionSettings';
import type { StuckLines } from './stuck';
import { isStudying, type Screens, type Study } from './study';
import { displayOf, type Painter } from './subtitles';
import type { WordLookup } from './wordCard/openAndCloseCard';

/** Puts the study on the screens, and takes it off them. */
export interface ScreenKeeper {
  /** Nothing where the study is off or there is nothing to study. */
  mount(): void;
  unmount(): void;
  /** Shows what the settings, the account, the services and the source decide. */
  refresh(): void;
}

/** What the learner is told beside the lines. */
export interface Notices {
  readonly status: string;
  readonly ad: StudyState['ad'];
  readonly explain: ExplainService;
}

export function createScreenKeeper(
  study: Study,
  deps: {
    readonly settings: SessionSettings;
    readonly controls: Controls;
    readonly gate: SignInGate;
    readonly lookup: WordLookup;
    readonly painter: Painter;
    readonly saved: SavedThings;
    readonly stuck: StuckLines;
    notices(): Notices;
    use(screens: Screens | null): void;
  },
): ScreenKeeper {
  const { settings, controls, gate, lookup, painter, saved, stuck } = deps;
  const { host, config } = study;

  // The target may come from another episode than the running one. Its key is compared first, as
  // an index alone would jump to an unrelated line.
  function playLine({ episodeKey, index, begin }: LineTarget) {
    const running = study.running();
    if (!running) return;
    const { platform } = config;
    if (episodeKey !== episodeKeyOf({ platform, episodeId: running.episode.id })) return;
    running.playback.jump(findSavedCue(running.episode.primary.cues, { index, begin }));
  }

  function createScreens(): Screens {
    const subtitles = host.createPanel({
      onControl: controls.use,
      onWordClick: lookup.onWordClick,
      onSpeed: controls.setSpeed,
      onRepeatCount: controls.setRepeatCount,
      onGate: gate.answer,
      onShadowTake: study.drills().playTake,
      draft: settings.preview,
      persist: settings.save,
    });
    const sidebar = host.createSidebar(
      {
        onPlay: playLine,
        // The running episode is looked up at the click, so the sidebar still works after a change
        // of episode.
        onCue: (index) => study.running()?.playback.jump(index),
        onCueSave: saved.toggleLine,
        onSavedOpen: (word) => openSavedWord(study, word),
        onSavedRemove: saved.removeWord,
        onLineOpen: (line) => openSavedLine(study, line),
        onLineRemove: saved.removeLine,
        onSavedSegment: saved.setSegment,
        // Stuck lines carry the same place data as saved ones and go through the same opening.
        onStuckOpen: (line) => openSavedLine(study, line),
        onStuckRemove: stuck.remove,
        onStuckPlay: stuck.togglePlaying,
        onLinesSync: gate.openAccount,
      },
      capsWith(study.drills(), study.pack().caps),
    );
    return { subtitles, sidebar };
  }

  function refresh() {
    const screens = study.screens();
    if (!screens) return;
    const { subtitles, sidebar } = screens;
    const { status, ad, explain } = deps.notices();
    subtitles.setStatus(status);
    // No ad gives false and null; an ad whose remaining time is unknown gives true and null.
    subtitles.setAd(ad !== null, ad?.remainingMs ?? null);
    sidebar.study.setExplain(explain);
    const now = study.settings();
    const isTyping = study.drills().isTyping();
    const display = displayOf(now, study.pack(), { isSignedIn: study.isSignedIn(), isTyping });
    subtitles.setDisplay(display);
    subtitles.setToggle('maskSecondary', now.maskSecondary);
    subtitles.setToggle('practiceSound', now.practiceSound);
    // Without a translator the comparison is false, so the switch shows as off.
    subtitles.setToggle('mt', study.translator()?.enabled === true);
    subtitles.setMtSource(translatorName(study.translator()));
    subtitles.setToggle('autoPause', now.autoPause);
    subtitles.setSpeed(now.speed);
    // While a drill owns the playback, the repeat display is left as it is, since the learner's
    // own repeat setting does not apply then.
    if (!study.drills().playbackOwner()) {
      const isOn = isStudying(study) && isRepeating(now.repeat, now.repeatCount);
      subtitles.setRepeat(isOn, now.repeatCount);
    }
    // Filtering keeps the learner's order and drops the tabs that are switched off.
    sidebar.setShownTabs(now.tabOrder.filter((tab) => now[TAB_SETTING_KEYS[tab]]));
    // The overlay layout has its own setting for the sidebar, so hiding it there leaves the other
    // layout's choice alone.
    sidebar.setVisible(isOverlayLayout(now) ? now.insideSidebar : now.sidebar);
  }

  /** Everything that screens are told, as new ones have heard none of it. */
  function showAll() {
    refresh();
    saved.show();
    stuck.show();
    // Not awaited: the rest is painted without waiting for the account.
    void gate.refresh();
    painter.paintEpisode();
    study.repaint();
  }

  return {
    mount() {
      // Screens that are already up make a second call do nothing, so mounting can be asked for
      // repeatedly.
      if (study.screens() || !study.settings().enabled || !config.isWatchPage()) return;
      // Has to come before showAll, because refresh and the lists return early when the study has
      // no screens.
      deps.use(createScreens());
      showAll();
    },
    unmount() {
      // Each step below runs in its own try, so one that throws does not keep the others from
      // running. They are called as bare functions and must not rely on this. The drills stop
      // first, while the screens they may still use exist.
      const screens = study.screens();
      if (!screens) return;
      // no-i18n: written to the log
      runGuarded('收起界面时', {
        退出练习: study.drills().stopAll,
        '收起「讲解」「口语本」': screens.sidebar.study.destroy,
        收起字幕栏: screens.subtitles.destroy,
        收起右侧列表: screens.sidebar.destroy,
        关掉查词卡: lookup.closeCard,
      });
      // Reached even if a step failed, so the study lets go of the old screens and a later mount
      // can build new ones.
      deps.use(null);
    },
    refresh,
  };
}
