/*
 * Holds the one running episode and drives it with an interval timer. An arriving episode either
 * renews the running one, when its lines are recognised as the same, or replaces it after a full
 * teardown. Each tick first checks that the page is still on this episode, then advances playback,
 * the stuck-line watch, the drills and the painter, and finally counts watch time.
 */
import { cutCues } from '../../../src/core/cutLines';
import {
  type Episode,
  episodeChanged,
  sameCuesUntil,
  sameEpisodeCues,
  type Track,
} from '../../../src/core/episode';
import { textRequests } from '../../../src/text/requests';
import type { EpisodeMaker } from './episodeMaker';
import type { SpeedAndRepeats } from './playback';
import type { SavedThings } from './saved';
import type { StuckLines } from './stuck';
import { isStudying, placeCode, type RunningEpisode, type Study } from './study';
import type { Painter } from './subtitles';
import { createWatchTimer } from './watchTimer';
import type { WordLookup } from './wordCard/openAndCloseCard';

const TICK_MS = 80;

/** Takes up the episodes that the source hands over, one at a time, and keeps them going. */
export interface EpisodeKeeper {
  running(): RunningEpisode | null;
  take(episode: Episode): void;
  /** The learner reads another language. */
  changeNativeLang(): void;
  drop(): void;
}

/**
 * Runs before any comparison, so arriving cues are compared with running ones that were cut the
 * same way. A missing second track stays missing.
 */
const withLongLinesCut = (episode: Episode): Episode => {
  const cut = (track: Track): Track => ({ ...track, cues: cutCues(track.cues) });
  const { primary, secondary } = episode;
  return { ...episode, primary: cut(primary), secondary: secondary && cut(secondary) };
};

export function createEpisodeKeeper(
  study: Study,
  deps: {
    readonly episodes: EpisodeMaker;
    readonly painter: Painter;
    readonly playback: SpeedAndRepeats;
    readonly lookup: WordLookup;
    readonly saved: SavedThings;
    readonly stuck: StuckLines;
    /** An episode is there to be shown. */
    onTaken(): void;
  },
): EpisodeKeeper {
  const { episodes, painter, saved } = deps;
  let running: RunningEpisode | null = null;
  let timer: ReturnType<typeof setInterval> | undefined;

  const watched = createWatchTimer<string>({
    now: () => performance.now(),
    report: (ms, place) => study.count('watch_time', place, ms),
  });

  function tick() {
    // The page may have moved to another episode without handing one over; then everything is
    // dropped before playback is touched.
    if (!running || episodeChanged(running.episode, study.config.currentEpisodeId())) {
      drop();
      return;
    }
    running.playback.tick();
    deps.stuck.tick();
    study.drills().tick();
    painter.tick();
    const isPlaying = !study.player.paused() && !study.isAdOn();
    // Time counts while the video plays without an advertisement, the study is on and its screens
    // exist, and is booked under the current layout.
    watched.tick(
      isPlaying && isStudying(study) && study.screens() !== null,
      placeCode(study.settings()),
    );
  }

  // Also works with nothing running, since `take` calls it before the first episode. Drills are
  // stopped while the episode they steer is still there; `running` is emptied before the card, the
  // painter and the saved words are brought up to date.
  function drop() {
    watched.flush();
    clearInterval(timer);
    study.drills().stopAll();
    if (running) episodes.close(running);
    running = null;
    deps.lookup.closeCard();
    painter.clear();
    saved.match();
  }

  function replace(record: Episode) {
    if (!running) return;
    running = episodes.renew(running, record);
    painter.paintEpisode();
    study.repaint();
    saved.match();
  }

  function isKnown(next: Episode) {
    // With nothing running the left side is undefined, so this returns too, and the lines below
    // can rely on an episode.
    if (running?.episode.primary.lang !== next.primary.lang) return false;
    const { episode, playback } = running;
    // While a recording arrives, the lines to come are fitted to it: whoever practises is not disturbed.
    return sameEpisodeCues(episode, next) || sameCuesUntil(episode, next, playback.currentIndex());
  }

  return {
    running: () => running,
    take(arrived) {
      const next = withLongLinesCut(arrived);
      if (isKnown(next)) {
        replace(next);
        return;
      }
      // The old timer and episode must go first, or two intervals would tick at once.
      drop();
      running = episodes.open(next);
      deps.onTaken();
      painter.paintEpisode();
      deps.playback.begin();
      saved.match();
      timer = setInterval(tick, TICK_MS);
      // Ticks at once instead of waiting for the first interval. This may already drop the
      // episode, hence the `running?.` below.
      tick();
      textRequests.checkRules().catch(() => undefined);
      if (study.isSignedIn()) running?.analyses.start();
    },
    changeNativeLang() {
      // The same episode is renewed, which works out its languages and second lines again while
      // playback goes on.
      if (running) replace(running.episode);
    },
    drop,
  };
}
