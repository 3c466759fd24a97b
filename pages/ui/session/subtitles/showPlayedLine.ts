/*
 * Turns the state of a study into what its screens show, reading it afresh from the study on each
 * call. Painting gathers the cue, analysis and translations of one line into a view for the
 * subtitles and an entry for the sidebar. A tick moves the highlight and the idle flag, and paints
 * again only when the translation starts or stops waiting for a pause. Between calls the painter
 * remembers which translation was opened, whether one was waiting, and what was counted as seen.
 */
import type { Cue } from '../../../../src/core/cue';
import { insightRequests } from '../../../../src/insights';
import { msPerMoraOf } from '../../../../src/text/speakingTime';
import { translatorName } from '../../../../src/translation';
import type { ExplainLine } from '../../stores/study';
import type { LineAnalyses } from '../analysis';
import { placeCode, type RunningEpisode, type Study, statPlatformOf } from '../study';
import { chooseTranslation } from '../translation';
import { inSilence } from './hideInSilence';
import { episodeNameOf, explainEpisodeOf, explainLineOf } from './linesToExplain';
import { EMPTY_VIEW, type LineToShow, subtitleViewOf } from './subtitleView';
import { createOpenedTranslation, waitsForPause } from './whenTranslationShows';
import { spokenBlockAt } from './wordBeingSaid';

/** Keeps the screens at the line that is played. */
export interface Painter {
  /** Shows a line, and all that belongs to it. */
  paint(index: number): void;
  /** The episode has other lines or analyses. */
  paintEpisode(): void;
  /** Nothing is played any more. */
  clear(): void;
  /** Follows the player within the line. */
  tick(): void;
  /** Shows the hidden translation of this line. */
  reveal(): void;
  /** Hides it again. */
  hide(): void;
}

/** Until the whole episode was measured, as people speak on average. */
const msPerMora = (analyses: LineAnalyses) => analyses.whole()?.msPerMora ?? msPerMoraOf([]);

export function createPainter(study: Study, markLine: (index: number) => void): Painter {
  const opened = createOpenedTranslation();
  let lastSeen: Cue | null = null;
  let hasActivated = false;
  let isWaiting = false;

  // Typing drills are exempt: during one, the translation does not wait for the player to pause.
  const isTranslationWaiting = () =>
    waitsForPause(study.settings()) && !study.player.paused() && !study.drills().isTyping();

  // Null when the index points at no cue, such as -1; the caller then shows the empty view.
  function lineToShow({ episode, ...running }: RunningEpisode, index: number): LineToShow | null {
    const cue = episode.primary.cues[index];
    if (!cue) return null;
    return {
      cue,
      analysis: running.analyses.lineAt(index),
      msPerMora: msPerMora(running.analyses),
      ownTranslation: running.secondLines.textAt(index),
      machineTranslation: running.translations.textAt(index),
    };
  }

  /** Null where the subtitle area shows the translation itself. */
  function translationForPanel(
    line: LineToShow,
    { languages }: RunningEpisode,
  ): ExplainLine['translation'] {
    const { subtitleArea, showSecondary } = study.settings();
    if (subtitleArea && showSecondary) return null;
    const shown = chooseTranslation(line);
    if (!shown?.text) return null;
    // Only a machine translation names its source; otherwise a falsy value is spread, which adds
    // nothing.
    const source = shown.mt && { source: translatorName(study.translator()) };
    return { ...shown, ...source, lang: languages.target };
  }

  function countSeen(cue: Cue) {
    if (!hasActivated) {
      // Set before the request goes out, so a painter sends it at most once, even if it fails.
      hasActivated = true;
      const platform = statPlatformOf(study);
      insightRequests.activate({ platform }).catch(() => undefined);
    }
    // Compared by identity: painting the same cue again is not counted, but coming back to it
    // after another one is.
    if (cue !== lastSeen) study.count('subtitle_seen', placeCode(study.settings()));
    lastSeen = cue;
  }

  function paint(index: number) {
    const [screens, running] = [study.screens(), study.running()];
    // Leaves before `isWaiting` is updated, so a later tick still notices the change and tries
    // again.
    if (!screens || !running) return;
    const isRevealed = opened.isOpenAt(index);
    markLine(index);
    // Has to come before the view is built, which takes in what the drill makes of the line.
    const drilled = study.drills().render(index);
    isWaiting = isTranslationWaiting();
    const line = lineToShow(running, index);
    const view = line
      ? subtitleViewOf(line, study.settings(), drilled, {
          isSignedIn: study.isSignedIn(),
          isPlaying: !study.player.paused(),
          now: study.player.now(),
          isRevealed,
        })
      : EMPTY_VIEW;
    screens.subtitles.setView(view);
    // A line whose primary text is withheld is not counted as seen. It counts at a later paint
    // that shows it.
    if (line && view.primary !== null && study.isSignedIn()) countSeen(line.cue);

    screens.sidebar.transcript.setActive(index);
    // The quick drill jumps about in the episode, which is not played up to there by that.
    if (study.drills().playbackOwner() !== 'quick') {
      screens.sidebar.study.setCurrent(
        line &&
          explainLineOf(
            episodeNameOf(study.config.platform, running.episode),
            line.cue,
            line.analysis,
            running.analyses.state(),
            translationForPanel(line, running),
          ),
      );
    }
    // Signed out, -1 is passed on, which stands for no line.
    running.translations.follow(study.isSignedIn() ? index : -1);
  }

  // Gives -1, for nothing lit, when karaoke is off, practice owns the playback, or the line has no
  // cue or analysis yet.
  function spokenBlock({ episode, playback, analyses }: RunningEpisode): number {
    const index = playback.currentIndex();
    const [cue, analysis] = [episode.primary.cues[index], analyses.lineAt(index)];
    const isLit = study.settings().karaoke && study.drills().playbackOwner() !== 'practice';
    if (!isLit || !cue || !analysis) return -1;
    return spokenBlockAt(study.player.now(), cue, analysis, msPerMora(analyses));
  }

  // Idle only with subtitles inside the picture, while the film plays without a drill. Pausing in
  // a silence therefore brings the line back.
  const isIdle = ({ episode }: RunningEpisode) =>
    study.settings().layout === 'overlay' &&
    !study.drills().isOn() &&
    !study.player.paused() &&
    inSilence(episode.primary.cues, study.player.now());

  function paintEpisode() {
    const [screens, running] = [study.screens(), study.running()];
    if (!screens) return;
    const cues = running?.episode.primary.cues ?? [];
    const analysis = running?.analyses.whole() ?? null;
    // The cues are shown before the whole episode is analysed; the analyses are an empty list
    // until then.
    screens.sidebar.transcript.setCues(cues, analysis?.cues ?? []);
    screens.sidebar.study.setEpisode(
      running &&
        explainEpisodeOf(episodeNameOf(study.config.platform, running.episode), cues, analysis),
    );
  }

  return {
    paint,
    paintEpisode,
    clear() {
      const screens = study.screens();
      screens?.subtitles.setView(EMPTY_VIEW);
      screens?.subtitles.highlight(-1);
      screens?.subtitles.setRepeatPass(0, study.settings().repeatCount);
      screens?.sidebar.resetScroll();
      screens?.sidebar.study.setCurrent(null);
      // With no episode running, this empties the transcript and gives the study panel null.
      paintEpisode();
    },
    tick() {
      const running = study.running();
      if (!running) return;
      // Happens when the player pauses or plays on within a line. Painting stores the new value,
      // so one change leads to one paint.
      if (isTranslationWaiting() !== isWaiting) paint(running.playback.currentIndex());
      const panel = study.screens()?.subtitles;
      panel?.highlight(spokenBlock(running));
      panel?.setDisplay({ idle: isIdle(running) });
    },
    reveal() {
      // Opening only records the line; the repaint is what brings the translation onto the screen.
      opened.open(study.running()?.playback.currentIndex() ?? -1);
      study.repaint();
    },
    hide: opened.hide,
  };
}
