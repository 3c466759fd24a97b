// One study session: it brings the rooms together and keeps them in step with the source, the
// settings and the account.

import {
  type AccountStatus,
  accountStatusItem,
  isSignedIn,
} from '../../../src/account/accountStatus';
import { CODE_PATTERN, insightRequests } from '../../../src/insights';
import type { Settings } from '../../../src/settings/allDefaults';
import { langPackOf } from '../../../src/settings/languagesToStudy';
import { type TranslateStatus, translateStatusItem } from '../../../src/translation';
import { LOADING_TEXT } from '../../../src/youtube/captionTexts';
import type { StudySession } from '../stores/study';
import { type AnalysisMemory, newExplainMemory } from './analysis';
import { createControls, createSignInGate } from './controls';
import { type CreateDrills, NO_DRILLS } from './drillsInStudy';
import { createEpisodeKeeper } from './episodeKeeper';
import { createEpisodeMaker } from './episodeMaker';
import { bindSessionKeys } from './keys';
import { createSpeedAndRepeats } from './playback';
import { runGuarded } from './runGuarded';
import { createSavedThings, openSpot } from './saved';
import { createScreenKeeper, type Notices } from './screenKeeper';
import { SENTENCE_MS } from './screens/howLongNoticesStay';
import { openSessionSettings } from './sessionSettings';
import type { StudySessionConfig } from './sourceAdapter';
import { createStuckLines } from './stuck';
import { type Screens, type Study, statPlatformOf } from './study';
import { createPainter } from './subtitles';
import { sendTelemetryAction } from './telemetry';
import { createVideoMaskKeeper } from './videoMaskKeeper';
import type { BuildWordCardData } from './wordCard/japaneseCard';
import { createWordLookup } from './wordCard/openAndCloseCard';

/**
 * Also the longest it normally takes to notice that the watch page was left.
 */
const POLL_MS = 1000;

export interface SessionParts {
  readonly buildWordCardData: BuildWordCardData;
  /** Absent where nothing can be practised. */
  readonly createDrills?: CreateDrills;
}

/** Studies what a source plays, until it is stopped. */
export async function startStudySession(
  config: StudySessionConfig,
  parts: SessionParts,
): Promise<StudySession> {
  // The study below reads these variables through functions, so each room sees the present value
  // and not the one at its creation.
  let account: AccountStatus | null = null;
  let translator: TranslateStatus | null = null;
  let screens: Screens | null = null;
  // Stands in where no drills are handed in, so calls to drills need no check.
  let drills = NO_DRILLS;
  let ad: Notices['ad'] = null;
  // Set once and never taken back; it mutes the source listeners and makes a second stop do
  // nothing.
  let isStopped = false;
  // Outlives single episodes. The explain part is replaced when the native language changes or the
  // learner signs out; the katakana part stays.
  const memory: AnalysisMemory = { katakana: new Map(), explain: newExplainMemory() };
  // Kept apart from the analysis status, which covers it while it has a text; once that is
  // cleared, this one shows again.
  let sourceStatus = '';
  let analysisStatus = '';

  // Does nothing while no screens are up, so whoever needs the text seen mounts them first.
  const flash = (text: string, ms?: number) => screens?.subtitles.flash(text, ms);
  const settings = await openSessionSettings(flash);
  const adapter = config.createAdapter(settings.get);
  const { player } = adapter;

  // What the rooms share. Its functions name lookup, episodes and painter, which are declared
  // further down, so calling those functions before that point would throw.
  const study: Study = {
    config,
    host: config.host,
    player,
    drills: () => drills,
    settings: settings.get,
    // A forced language goes before the one in the settings.
    pack: () => langPackOf(config.forceLang() ?? settings.get().studyLang),
    isSignedIn: () => isSignedIn(account),
    translator: () => translator,
    isAdOn: () => ad !== null,
    isLookingUp: () => lookup.isOpen(),
    running: () => episodes.running(),
    screens: () => screens,
    // Without an episode the index is -1, which stands for no line.
    repaint: () => painter.paint(episodes.running()?.playback.currentIndex() ?? -1),
    flash,
    // Takes the text first and returns the handler for a catch, which logs the error and flashes
    // the text.
    failed: (what) => (error) => {
      console.warn(`[Tessaline] ${what}：`, error);
      flash(what);
    },
    count(name, code, ms) {
      const platform = episodes.running() ? statPlatformOf(study) : '';
      sendTelemetryAction(name, code, platform, ms);
    },
  };

  // Runs on later changes; lookup and gate do not exist yet when this is passed.
  const saved = createSavedThings(study, () => {
    lookup.refreshSaved();
    void gate.refresh();
  });
  const stuck = createStuckLines(study, () => playback.apply());
  const painter = createPainter(study, saved.markLine);
  const lookup = createWordLookup(study, {
    buildWordCardData: parts.buildWordCardData,
    saved,
    nudge: stuck.nudge,
    // The spot of a card has cueIndex where openSpot expects index, and gets the language studied
    // at the moment of the jump.
    goTo: (spot) => openSpot(study, { ...spot, index: spot.cueIndex, lang: study.pack().id }),
  });
  const gate = createSignInGate(
    study,
    () => account,
    () => saved.wordIds().size > 0,
  );
  const playback = createSpeedAndRepeats(study, stuck.isPlaying);
  const videoMask = createVideoMaskKeeper(study, settings);
  const controls = createControls(study, {
    settings,
    playback,
    painter,
    saved,
  });
  const keeper = createScreenKeeper(study, {
    settings,
    controls,
    gate,
    lookup,
    painter,
    saved,
    stuck,
    // Read afresh at each call, so screens that are built anew tell what the old ones did.
    notices: () => ({
      status: analysisStatus || sourceStatus,
      ad,
      explain: memory.explain.service,
    }),
    // From here on study.screens and flash reach the new screens.
    use(made) {
      screens = made;
    },
  });
  const episodes = createEpisodeKeeper(study, {
    episodes: createEpisodeMaker(study, {
      painter,
      lookup,
      stuck,
      memory,
      // The text is stored before the refresh, because the refresh reads it through notices.
      onAnalysisStatus(text) {
        analysisStatus = text;
        keeper.refresh();
      },
      onExplainService: keeper.refresh,
      onRules: keeper.refresh,
    }),
    painter,
    playback,
    lookup,
    saved,
    stuck,
    // Drops the analysis status of the episode before, then mounts, so that the refresh finds
    // screens to fill.
    onTaken() {
      analysisStatus = '';
      keeper.mount();
      keeper.refresh();
    },
  });
  drills = parts.createDrills?.(study, decideAnew) ?? NO_DRILLS;
  // The language pack last acted on. A forced language can change it while the settings stay
  // equal, so comparing settings would not be enough.
  let packId = study.pack().id;

  /** The account, the settings or a drill have changed what is shown and how it is played. */
  function decideAnew() {
    playback.apply();
    keeper.refresh();
    study.repaint();
  }

  // Clearing the source status also matters to poll, which would otherwise leave again every
  // second.
  function leaveEpisode() {
    sourceStatus = '';
    analysisStatus = '';
    episodes.drop();
  }

  // The ad is noted before the drills and the screens hear of it, since both isAdOn and notices
  // read the variable.
  function setAd(on: boolean, remainingMs: number | null) {
    ad = on ? { remainingMs } : null;
    drills.suspend(on);
    keeper.refresh();
  }

  const repeats = {
    /** Asked when the player has just stopped, before the next tick would look at it. */
    isOn() {
      const playback = episodes.running()?.playback;
      // A line may have ended since the last tick. Ticking now lets its repeat begin, so the
      // checks below see a gap or a playing player instead of a mere stop.
      playback?.tick();
      return playback !== undefined && (playback.isInGap() || !player.paused());
    },
    pause() {
      episodes.running()?.playback.pause();
      drills.pause();
    },
  };

  /** What is heard after the end counts no more. */
  function whileRunning<Args extends readonly unknown[]>(listener: (...args: Args) => void) {
    return (...args: Args) => {
      // Checked when the event comes, because a listener may still be called while the session is
      // being taken down.
      if (!isStopped) listener(...args);
    };
  }

  function listenToSource() {
    adapter.onEpisode(whileRunning(episodes.take));
    adapter.onStatus(
      whileRunning((text) => {
        sourceStatus = text;
        // A source that only begins to load has nothing to show yet.
        if (episodes.running() || (text && text !== LOADING_TEXT)) keeper.mount();
        keeper.refresh();
      }),
    );
    adapter.onNotice?.(
      whileRunning((text) => {
        // Without screens the flash would be lost.
        keeper.mount();
        flash(text, SENTENCE_MS);
      }),
    );
    adapter.onAd?.(
      whileRunning((on, remainingMs) => {
        keeper.mount();
        setAd(on, remainingMs);
      }),
    );
    // The screens stay up here, unlike when the source reports that there are no subtitles. An ad
    // is ended too, in case its own end was never told.
    adapter.onClear(
      whileRunning(() => {
        leaveEpisode();
        setAd(false, null);
        // What comes next may have no lines, and is played at the chosen speed, too.
        playback.begin();
      }),
    );
    adapter.onAbsent?.(
      whileRunning((reason) => {
        // A reason that does not fit the pattern is left out: spreading false adds nothing, and
        // the report goes without a code.
        const code = CODE_PATTERN.test(reason) && { code: reason };
        const report = { name: 'captions_missing', ...code } as const;
        insightRequests.error(report).catch(() => undefined);
        leaveEpisode();
        keeper.unmount();
      }),
    );
  }

  function poll() {
    videoMask.refresh();
    // On a watch page only the mask needs looking after.
    if (config.isWatchPage()) return;
    keeper.unmount();
    if (episodes.running() || sourceStatus) leaveEpisode();
  }

  // Also called when the forced language changes. Then before equals now, and only the comparison
  // of packs can find a difference.
  function applySettings(before: Settings) {
    const now = settings.get();
    const isReadOtherwise = now.nativeLang !== before.nativeLang;
    // What explains the lines is in the learner's own language.
    if (isReadOtherwise) memory.explain = newExplainMemory();
    videoMask.refresh();
    // Lines in the old language are of no use, so everything goes and the source is asked anew.
    // The rest can be skipped, as there is no episode left to adjust.
    if (study.pack().id !== packId) {
      packId = study.pack().id;
      leaveEpisode();
      keeper.unmount();
      adapter.reload();
      return;
    }
    if (!now.subtitleArea && now.layout === 'below') drills.stopAll();
    playback.apply();
    if (now.enabled && !before.enabled) episodes.running()?.analyses.explain();
    // Turning subtitles off removes the screens but keeps the episode, so turning them on can show
    // it without a reload.
    if (!now.enabled) keeper.unmount();
    else if (episodes.running() || sourceStatus) keeper.mount();
    keeper.refresh();
    if (isReadOtherwise) {
      episodes.changeNativeLang();
      adapter.reload();
    }
    // Either way lines already revealed are hidden again; the hint makes sense only with the mask
    // on.
    if (now.maskSecondary !== before.maskSecondary) {
      painter.hide();
      if (now.maskSecondary) screens?.subtitles.showRevealHint();
    }
    // These three settings decide the notes on the lines; for other changes the notes are kept.
    const isNotedOtherwise =
      isReadOtherwise ||
      now.katakanaEnglish !== before.katakanaEnglish ||
      now.katakanaGoogle !== before.katakanaGoogle;
    if (isNotedOtherwise) episodes.running()?.analyses.annotateAgain();
    study.repaint();
  }

  function setAccount(next: AccountStatus | null) {
    // Read before the assignment, since isSignedIn looks at account.
    const wasSignedIn = study.isSignedIn();
    account = next;
    void gate.refresh();
    // A change from no account to an expired one, say, refreshes the gate and goes no further.
    if (wasSignedIn === study.isSignedIn()) return;
    if (wasSignedIn) {
      lookup.closeCard();
      drills.stopAll();
      memory.explain = newExplainMemory();
      episodes.running()?.analyses.stop();
      analysisStatus = '';
    } else episodes.running()?.analyses.start();
    painter.paintEpisode();
    decideAnew();
  }

  function setTranslator(next: TranslateStatus | null) {
    translator = next;
    keeper.refresh();
    // Translations are tried again under the new status.
    episodes.running()?.translations.retry();
    study.repaint();
  }

  await Promise.all([saved.load(), stuck.load()]);
  // Last, or a change that comes while the lists are read would not be heard.
  const [storedAccount, storedTranslator] = await Promise.all([
    accountStatusItem.getValue().catch((error: unknown) => {
      console.warn('[Tessaline] 读取登录状态失败，先按没登录处理：', error);
      return null;
    }),
    translateStatusItem.getValue().catch(() => null),
  ]);
  account = storedAccount;
  translator = storedTranslator;

  // Each entry is the undo of something bound here or the close of a room; stop runs them all.
  const watches = [
    settings.watch(applySettings),
    config.watchForceLang(() => applySettings(settings.get())),
    accountStatusItem.watch(setAccount),
    translateStatusItem.watch(setTranslator),
    bindSessionKeys(study, controls),
    study.host.bindRepeats(repeats),
    saved.close,
    stuck.close,
    settings.close,
  ];
  const pollTimer = setInterval(poll, POLL_MS);
  listenToSource();
  videoMask.refresh();
  playback.begin();
  // Comes after the listeners are bound, so that nothing the source tells at its start is missed.
  adapter.start();

  return {
    stop() {
      if (isStopped) return;
      // Set before anything is taken down, so events raised on the way find the listeners mute.
      isStopped = true;
      clearInterval(pollTimer);
      // no-i18n: written to the log
      runGuarded('和插件断开后', {
        '把语速放回 1×': playback.restore,
        收起字幕栏和右侧列表: keeper.unmount,
        收起视频遮挡条: videoMask.close,
        收起练习: drills.close,
        停掉适配器: adapter.stop,
        退掉监听() {
          // An entry may be empty, hence the optional call.
          for (const unwatch of watches) unwatch?.();
        },
        放下这一集: episodes.drop,
      });
    },
  };
}
