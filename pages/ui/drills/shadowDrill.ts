import type { ShadowView } from '../stores/study';

/** The learner says a line after the speaker, and hears both. */
export interface ShadowDrill {
  isOn(): boolean;
  start(): boolean;
  /** For a flow: so many readings of one line, which is played before the first when `isHeard`. */
  startAt(index: number, request: { readonly passes: number; readonly isHeard: boolean }): boolean;
  stop(): void;
  /** The reading that runs, from 1; 0 outside a flow. */
  pass(): number;
  tick(): void;
  /** The player was paused at the end of a line. */
  settled(index: number): void;
  /** Another line is the current one. */
  follow(index: number): void;
  suspend(on: boolean): void;
  /** Starts a recording, or ends the one that runs. */
  pressMic(): void;
  stopRecording(): void;
  /** A recording, or the newest one, and then the speaker. */
  playTake(key?: string): void;
  playOriginal(): void;
}

export interface ShadowEvents {
  /** It begins or ends. */
  onSwitch(): void;
  onView(view: ShadowView | null): void;
  /** The line was read as often as the flow wants. */
  onStepDone(): void;
}

/** Where nothing can be recorded. */
export const NO_SHADOWING: ShadowDrill = {
  isOn: () => false,
  start: () => false,
  startAt: () => false,
  stop() {},
  pass: () => 0,
  tick() {},
  settled() {},
  follow() {},
  suspend() {},
  pressMic() {},
  stopRecording() {},
  playTake() {},
  playOriginal() {},
};
