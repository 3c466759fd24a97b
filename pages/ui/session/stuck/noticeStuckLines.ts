import {
  followStuckLines,
  recordStuckCue,
  removeStuckLine,
  type StuckKind,
  type StuckLine,
} from '../../../../src/saved';
import { lineRecordOf, linesByCue } from '../saved';
import { isStudying, type RunningEpisode, type Study } from '../study';
import { createPauseWatch } from './pausesToThink';
import { createStuckQueue, type StuckQueue } from './playStuckLines';

/** The lines that the learner had trouble with: notices them, and plays them in a row. */
export interface StuckLines {
  load(): Promise<void>;
  tick(): void;
  /** The learner went back to a line or looked up a word in it. */
  nudge(line: number, kind: StuckKind): void;
  /** Plays the hard lines of this episode, or stops. */
  togglePlaying(): void;
  isPlaying(): boolean;
  remove(id: string): void;
  /** Tells the learning panel. */
  show(): void;
  close(): void;
}

/** `onPlaying` hears when the row begins and ends. */
export function createStuckLines(study: Study, onPlaying: () => void): StuckLines {
  let lines: readonly StuckLine[] = [];
  /** The episode that was on at the last tick. */
  let watched: string | undefined;
  let playing: { readonly queue: StuckQueue; readonly running: RunningEpisode } | null = null;

  const isBusy = () => !isStudying(study) || study.drills().isOn() || study.isAdOn();

  function note(index: number, kind: StuckKind) {
    const episode = study.running()?.episode;
    const cue = episode?.primary.cues[index];
    if (!cue) return;
    recordStuckCue(lineRecordOf(study, episode, cue), kind).catch((error: unknown) => {
      console.warn('[Tessaline] 卡过的句子没有记上：', error);
    });
  }

  const pauses = createPauseWatch({ now: () => performance.now(), note });

  const show = () => study.screens()?.sidebar.setStuck(lines, playing !== null);

  function keep(changed: readonly StuckLine[]) {
    lines = changed;
    show();
  }

  function stopPlaying() {
    playing = null;
    onPlaying();
    show();
  }

  const followed = followStuckLines(keep);

  return {
    async load() {
      try {
        keep(await followed.read());
      } catch (error) {
        console.warn('[Tessaline] 读取卡过的句子失败，先当作没有：', error);
      }
    },
    nudge(line, kind) {
      if (study.settings().enabled && !study.drills().isOn()) pauses.nudge(line, kind);
    },
    tick() {
      const running = study.running();
      const isPaused = study.player.paused();
      const current = running?.playback.currentIndex() ?? -1;
      // A pause between two episodes is about neither.
      const isOther = running?.episode.id !== watched;
      watched = running?.episode.id;
      // Nor does one count that the study makes by itself.
      const isMade = study.settings().autoPause || running?.playback.isInGap() === true;
      pauses.tick(isPaused, current, isOther || isBusy() || isMade);
      if (!playing) return;
      const isInTheWay = playing.running !== running || isBusy();
      const state = isInTheWay ? 'left' : playing.queue.tick(study.player);
      if (state === 'playing') return;
      if (state === 'done') {
        study.player.pause();
        study.flash('卡过的句子听完了');
      }
      stopPlaying();
    },
    togglePlaying() {
      if (playing) {
        stopPlaying();
        return;
      }
      const running = study.running();
      if (!running || isBusy()) return;
      const { episode, playback } = running;
      const places = [...linesByCue(lines, study.config.platform, episode).keys()];
      if (places.length === 0) return;
      const queue = createStuckQueue(episode.primary.cues, places, playback.jump);
      playing = { queue, running };
      onPlaying();
      show();
    },
    isPlaying: () => playing !== null,
    remove: (id) => void removeStuckLine(id).catch(study.failed('划掉卡过的句子失败')),
    show,
    close: followed.stop,
  };
}
