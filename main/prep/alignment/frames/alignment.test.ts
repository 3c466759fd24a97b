/*
 * Checks how cues follow the programme from one copy of an episode to another, without sound
 * files. Named stretches become signatures, pairs of seconds become cues, and the moved cues are
 * compared as short strings. The tests share no state.
 */
import { expect, test } from 'vitest';
import type { Cue } from '../../../../src/core/cue';
import type { AudioSignature } from '../../audio';
import { movedCues, remapPartial, timeMapOf } from '.';

const FRAME_MS = 25;

/** One frame for each 25 ms, different for each name; a name given twice sounds the same. */
function recording(...parts: readonly (readonly [name: string, seconds: number])[]) {
  // Just the first letter of a name counts, so different stretches need different ones. 'a' gives
  // 97,000,000 plus the frame's index, and 5400 seconds make 216,000 frames, too few to reach the
  // next letter.
  const hashes = parts.flatMap(([name, seconds]) =>
    Array.from({ length: (seconds * 1000) / FRAME_MS }, (_, frame) =>
      // Silence repeats one frame.
      name === '' ? 0 : (name.codePointAt(0) ?? 0) * 1_000_000 + frame,
    ),
  );
  return { frameMs: FRAME_MS, hashes: Uint32Array.from(hashes) } satisfies AudioSignature;
}

/** From second to second, named after its begin. */
const cue = ([from, to]: readonly [number, number], index: number): Cue => ({
  index,
  begin: from * 1000,
  end: to * 1000,
  text: `${from}`,
  ruby: [],
  times: [from * 1000, from * 1000],
});

const shown = (cues: readonly Cue[] | undefined) =>
  cues?.map(({ text, begin, end, ref }) => `${text}: ${begin}-${end} of ${ref}`);

test('lines move with the programme, and those of advertisements go', () => {
  const standard = recording(['ad', 60], ['talk', 100], ['', 3], ['bye', 40]);
  const local = recording(['new', 30], ['talk', 100], ['', 3], ['other', 15], ['bye', 40]);
  const spans = [
    [2, 5],
    [59, 60.25],
    [59.9, 62],
    [60, 62],
    [163.5, 165],
  ] as const;
  // The cue at 59 has 250 ms in the talk, under 300 and under half its length, so it goes. The one
  // at 59.9 is cut to 60000, then shifted by -30000.
  const moved = movedCues(spans.map(cue), standard, local);
  expect(shown(moved)).toEqual([
    '59.9: 30000-32000 of 59900',
    '60: 30000-32000 of 60000',
    '163.5: 148500-150000 of 163500',
  ]);
  expect(moved?.[0]?.times).toEqual([30_000, 30_000]);
  // Moved again, a line keeps its place in the standard recording.
  expect(shown(movedCues(moved ?? [], local, standard))?.[1]).toBe('60: 60000-62000 of 60000');
});

test('an advertisement that both copies carry elsewhere is no programme', () => {
  const standard = recording(['a', 100], ['x', 20], ['b', 50]);
  const local = recording(['x', 20], ['a', 100], ['b', 50]);
  const spans = [
    [1, 2],
    [101, 103],
    [121, 122],
  ] as const;
  // Here a moves by 20000 and b by nothing; the cue at 101 lies in the gap between them.
  expect(shown(movedCues(spans.map(cue), standard, local))).toEqual([
    '1: 21000-22000 of 1000',
    '121: 121000-122000 of 121000',
  ]);
});

test('a line that begins a moment before the cut stays', () => {
  const local = recording(['a', 60], ['new', 30], ['b', 60]);
  const spans = [
    [59.9, 62],
    [58, 60.1],
  ] as const;
  // The first cue has 100 ms before the cut and 2000 after it, so it goes with b; for the second
  // it is the reverse, and its end is clamped to the cut.
  expect(shown(movedCues(spans.map(cue), recording(['a', 60], ['b', 60]), local))).toEqual([
    '59.9: 90000-92000 of 59900',
    '58: 58000-60000 of 58000',
  ]);
});

// The other edition shares 40 of the shorter 100 seconds, less than the half required. Frames of
// another length are not compared at all.
test.each([
  { of: 'the same copy', local: recording(['a', 100]) },
  { of: 'another edition', local: recording(['a', 40], ['new', 90]) },
  { of: 'another encoding', local: { ...recording(['a', 100]), frameMs: 23.2 } },
])('leaves the lines alone for $of', ({ local }) => {
  expect(movedCues([cue([1, 2], 0)], recording(['a', 100]), local)).toBeUndefined();
});

test('while a copy arrives, later lines move as the last known stretch does', () => {
  const standard = recording(['a', 100], ['b', 50]);
  const arrived = recording(['new', 30], ['a', 50]);
  const spans = [
    [1, 2],
    [49, 51],
    [120, 121],
  ] as const;
  // The known stretch ends at 50000. The cue at 49 ends later, so it moves whole by 30000 instead
  // of being cut at 80000.
  expect(shown(remapPartial(spans.map(cue), timeMapOf(standard, arrived)))).toEqual([
    '1: 31000-32000 of 1000',
    '49: 79000-81000 of 49000',
    '120: 150000-151000 of 120000',
  ]);
  expect(remapPartial([], timeMapOf(standard, recording(['new', 30])))).toBeUndefined();
});

// Comparing every pair of frames would take about 190 billion steps. Time is the thread's own, so
// other work on the machine does not count.
test('two copies of three hours are compared in a moment', () => {
  const standard = recording(['a', 5400], ['b', 5400]);
  const local = recording(['a', 5400], ['new', 60], ['b', 5400]);
  const started = process.threadCpuUsage();
  expect(timeMapOf(standard, local).segments).toHaveLength(2);
  expect(process.threadCpuUsage(started).user / 1000).toBeLessThan(6000);
});
