// The episode that is studied, with all that is made for it. Another episode gets everything anew,
// so that an answer that comes late finds only what is gone.
import type { Episode } from '../../../src/core/episode';
import { insightRequests } from '../../../src/insights';
import { type AnalysisMemory, createLineAnalyses } from './analysis';
import { createCuePlayback, PAUSE_BETWEEN_PLAYS } from './playback';
import type { StuckLines } from './stuck';
import { isStudying, type RunningEpisode, type Study } from './study';
import type { Painter } from './subtitles';
import {
  createLineTranslations,
  createSecondLines,
  languagesOf,
  type TranslationLanguages,
} from './translation';
import type { WordLookup } from './wordCard/openAndCloseCard';

export interface EpisodeMaker {
  open(episode: Episode): RunningEpisode;
  /** The same lines come with other second subtitles or times, or are read in another language. */
  renew(running: RunningEpisode, episode: Episode): RunningEpisode;
  close(running: RunningEpisode): void;
}

export function createEpisodeMaker(
  study: Study,
  deps: {
    readonly painter: Painter;
    readonly lookup: WordLookup;
    readonly stuck: StuckLines;
    readonly memory: AnalysisMemory;
    onAnalysisStatus(text: string): void;
    onExplainService(): void;
    onRules(): void;
  },
): EpisodeMaker {
  // Gives -1 while nothing runs, which matches no line index.
  const currentLine = () => study.running()?.playback.currentIndex() ?? -1;

  function secondLinesOf(episode: Episode) {
    const languages = languagesOf(episode, study.pack().id, study.settings().nativeLang);
    return { languages, secondLines: createSecondLines(episode, languages) };
  }

  const translationsOf = (episode: Episode, languages: TranslationLanguages) =>
    createLineTranslations({
      cues: episode.primary.cues,
      episodeId: episode.id,
      languages,
      service: study.translator,
      // Asked anew for each line, so a changed setting takes effect without new translations. A
      // line is wanted when the languages differ, second lines are shown and the episode has no
      // text of its own there. With nothing running the last comparison is between undefined and
      // null, so the answer is no.
      isWanted: (index) =>
        languages.source !== languages.target &&
        study.settings().showSecondary &&
        study.running()?.secondLines.textAt(index) === null,
      // Translations may arrive for lines that aren't on screen; repainting for those would change
      // nothing visible.
      onText(index) {
        if (index === currentLine()) study.repaint();
      },
      flash: study.flash,
    });

  // Settings are read once, as starting values. While the study is off, auto-pause and repeat
  // start as off whatever is stored, so the video plays straight through.
  function playbackOf(episode: Episode) {
    const { autoPause, repeat, repeatCount } = study.settings();
    const isOn = isStudying(study);
    return createCuePlayback(episode, study.player, {
      autoPause: isOn && autoPause,
      repeat: isOn && repeat,
      repeatCount,
      repeatGap: study.config.repeatGap ?? (() => PAUSE_BETWEEN_PLAYS),
      // The word lookup hears of the change before the new line is painted.
      onIndex(index) {
        deps.lookup.lineChanged();
        deps.painter.paint(index);
      },
      onNudge: deps.stuck.nudge,
      onSettled: study.drills().settled,
      // The drills learn of the new pass first, then the screens show the count, if there are any.
      onPass(pass, count) {
        study.drills().passed(pass);
        study.screens()?.subtitles.setRepeatPass(pass, count);
      },
    });
  }

  return {
    open(episode) {
      // Playback comes first because the analyses take their current line from it.
      const playback = playbackOf(episode);
      const analyses = createLineAnalyses({
        episode: () => episode,
        pack: study.pack(),
        settings: study.settings,
        currentLine: playback.currentIndex,
        memory: deps.memory,
        onLines: study.repaint,
        // The drills are told before the repaint, so what they make of the finished analysis can
        // already be shown.
        onWhole() {
          study.drills().analysisReady();
          deps.painter.paintEpisode();
          study.repaint();
        },
        onStatus: deps.onAnalysisStatus,
        // Reporting the failure is a side matter: if the report fails too, that is swallowed, and
        // the line is repainted either way.
        onTokenizeFailure() {
          insightRequests.error({ name: 'tokenize_failed' }).catch(() => undefined);
          study.repaint();
        },
        onExplainService: deps.onExplainService,
        onRules: deps.onRules,
      });
      const second = secondLinesOf(episode);
      const translations = translationsOf(episode, second.languages);
      return { episode, playback, analyses, translations, ...second };
    },
    renew(running, episode) {
      // Playback is kept and just given the new times, so the learner isn't thrown out of the
      // line. The analyses are carried over as well.
      running.playback.retime(episode.primary.cues);
      const second = secondLinesOf(episode);
      const { source, target } = running.languages;
      // An unchanged language pair keeps the translations at work. They look up second lines
      // through the running episode, so they find the renewed ones.
      if (second.languages.source === source && second.languages.target === target) {
        return { ...running, episode, ...second };
      }
      // Another pair makes the old translations useless: they are closed before their successors
      // are made. Going from English to French as the target takes this path, new second subtitles
      // in the same languages don't.
      running.translations.close();
      const translations = translationsOf(episode, second.languages);
      return { ...running, episode, translations, ...second };
    },
    // Ends the three parts that go on working by themselves; the second lines and languages need
    // no closing.
    close({ playback, analyses, translations }) {
      playback.close();
      analyses.stop();
      translations.close();
    },
  };
}
