import type { Cue } from '../../../src/core/cue';
import { isTextEpisode } from '../../../src/core/episode';
import type { RubyBlock } from '../../../src/text/words';
import type { MediaPlayer, PracticeSfx, RunningEpisode, Study } from '../session';
import { isWorthTyping } from './nextLineToType';
import { type TypingTarget, typingTargetFor } from './typing';

/** What the drills play on: the running episode, line by line. */
export interface DrillStage {
  readonly player: MediaPlayer;
  playback(): RunningEpisode['playback'] | undefined;
  cues(): readonly Cue[];
  /** Lines can be heard. */
  canBeHeard(): boolean;
  /** What is typed of each line is known. */
  hasReadings(): boolean;
  targetOf(index: number): TypingTarget | undefined;
  canType(index: number): boolean;
  /** The first line from `index` on that can be typed; -1 without one. */
  findTypable(index: number): number;
  /** Real time in milliseconds. */
  now(): number;
  flash(text: string, ms?: number): void;
  /** Shows the current line anew. */
  repaint(): void;
  readonly sound: PracticeSfx;
}

const SAME_FLASH_MS = 1500;

/** `isWanted`: whether a line is drilled at all. */
export function createDrillStage(
  study: Study,
  sound: PracticeSfx,
  isWanted: (index: number) => boolean,
): DrillStage {
  const targets = new WeakMap<readonly RubyBlock[], TypingTarget>();
  let lastFlash = { text: '', at: Number.NEGATIVE_INFINITY };

  const cues = () => study.running()?.episode.primary.cues ?? [];

  function targetOf(index: number): TypingTarget | undefined {
    const running = study.running();
    const blocks = running?.analyses.lineAt(index)?.blocks;
    if (!blocks) return undefined;
    const isText = isTextEpisode(running.episode.id);
    const target = targets.get(blocks) ?? typingTargetFor(study.pack().id, blocks, isText);
    targets.set(blocks, target);
    return target;
  }

  function canType(index: number): boolean {
    const target = targetOf(index);
    return target !== undefined && isWorthTyping(target);
  }

  return {
    player: study.player,
    playback: () => study.running()?.playback,
    cues,
    canBeHeard: () => study.player.canSpeak?.() !== false,
    hasReadings: () => (study.running()?.analyses.whole() ?? null) !== null,
    targetOf,
    canType,
    findTypable: (index) => cues().findIndex((_, at) => at >= index && isWanted(at) && canType(at)),
    now: () => performance.now(),
    flash(text, ms) {
      const now = performance.now();
      if (text === lastFlash.text && now - lastFlash.at < SAME_FLASH_MS) return;
      lastFlash = { text, at: now };
      study.flash(text, ms);
    },
    repaint: study.repaint,
    sound,
  };
}
