import type { Cue } from '../../../../src/core/cue';

/** The line before leads in, unless it is far away or long. */
const NEAR_MS = 1000;
const LONGEST_LEAD_MS = 6000;
const EARLY_MS = 100;
/** What still belongs to a line after its end. */
const ECHO_MS = 300;

/** Plays some lines of an episode in a row. */
export interface StuckQueue {
  /** Answers whether lines are left to play. */
  tick(time: number, isPlaying: boolean): boolean;
}

export function createStuckQueue(
  cues: readonly Cue[],
  /** Indexes of cues, ascending. */
  lines: readonly number[],
  jump: (index: number) => void,
): StuckQueue {
  let at = 0;
  let start = 0;
  let hasBegun = false;

  function leadIn(line: number): number {
    const [before, cue] = [cues[line - 1], cues[line]];
    if (!before || !cue) return line;
    const isShort = before.end - before.begin <= LONGEST_LEAD_MS;
    return isShort && cue.begin - before.end < NEAR_MS ? line - 1 : line;
  }

  function go() {
    const line = lines[at] ?? 0;
    hasBegun = at > 0 && lines[at - 1] === line - 1; // it plays on from the one before
    if (hasBegun) return;
    start = leadIn(line);
    jump(start);
  }

  go();
  return {
    tick(time, isPlaying) {
      const cue = cues[lines[at] ?? -1];
      if (!cue) return false;
      if (!hasBegun) {
        hasBegun = time >= (cues[start]?.begin ?? 0) - EARLY_MS && time < cue.end;
        return true;
      }
      if (!isPlaying || time <= cue.end + ECHO_MS) return true;
      if (at === lines.length - 1) return false;
      at += 1;
      go();
      return true;
    },
  };
}
