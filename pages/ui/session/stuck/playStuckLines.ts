import type { Cue } from '../../../../src/core/cue';
import type { MediaPlayer } from '../sourceAdapter';

/** The line before leads in, unless it is far away or long. */
const NEAR_MS = 1000;
const LONGEST_LEAD_MS = 6000;
const EARLY_MS = 100;
/** What still belongs to a line after its end. */
const ECHO_MS = 300;
/** Who is further away has gone there: no line is played so far beyond its end. */
const AWAY_MS = 1000;

/** Plays some lines of an episode in a row. */
export interface StuckQueue {
  /** Ends by itself after the last line, and when the learner goes elsewhere. */
  tick(player: Pick<MediaPlayer, 'now' | 'paused' | 'hasEnded'>): 'playing' | 'done' | 'left';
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
    tick(player) {
      const [first, cue] = [cues[start], cues[lines[at] ?? -1]];
      if (!first || !cue) return 'done';
      const time = player.now();
      const isAfterBegin = time >= first.begin - EARLY_MS;
      if (!hasBegun) {
        hasBegun = isAfterBegin && time < cue.end;
        return 'playing';
      }
      if (!isAfterBegin || time > cue.end + AWAY_MS) return 'left';
      const isOver = !player.paused() && time > cue.end + ECHO_MS;
      if (!isOver && !player.hasEnded?.()) return 'playing';
      if (at === lines.length - 1) return 'done';
      at += 1;
      go();
      return 'playing';
    },
  };
}
