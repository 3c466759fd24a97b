/*
 * Drives a real run with a fake player and fake timers, and checks what it plays and records.
 * start() wires them together: emit.line notes the index and starts the player, and hear() plays
 * the part of the study at the end of a line. With lines at 0, 2000 and 4000 and `seen` at 2000,
 * the third line lies outside the scope `seen`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { RuleHit } from '../../../../src/text/rules';
import type { PlayedMedia } from '../../kit';
import type { CasualSpeechState } from '../../stores/study';
import { createQuickRun, linesOfGroup } from './quickRun';
import { elapsedText, estimateText } from './quickTexts';

// The automatic turn waits on a timer, which the tests move forward by hand.
beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

const hit = (groupKey: string, cat = 'casual') =>
  ({ groupKey, cat, text: groupKey, start: 0, end: 1 }) as RuleHit;

/** A line of a second every two seconds, with these expressions. */
const bookOf = (...lines: readonly (readonly string[])[]): CasualSpeechState => ({
  seen: 2000,
  scope: 'seen',
  cat: 'all',
  episode: {
    platform: 'local',
    episodeId: 'film',
    title: 'Film',
    lines: lines.map((keys, index) => ({
      index,
      begin: index * 2000,
      text: keys.join(),
      hits: keys.map((key) => hit(key)),
    })),
  },
});

function start(book: CasualSpeechState, known: readonly string[] = []) {
  const media = Object.assign(new EventTarget(), {
    paused: true,
    // Has to send `play` as a real player does, since the run listens for it to tell when somebody
    // plays on after a finished line.
    async play() {
      media.paused = false;
      media.dispatchEvent(new Event('play'));
    },
    pause: () => void Object.assign(media, { paused: true }),
  }) as unknown as PlayedMedia & { paused: boolean };
  const played: number[] = [];
  const run = createQuickRun({
    book,
    media,
    known: { get: () => new Set(known) },
    emit: {
      line(index) {
        played.push(index);
        void media.play();
      },
    },
  });
  /** The line comes to its end, where the study pauses the player. */
  function hear() {
    // The pause comes before the report, so a repeat that the run starts in answer is not stopped
    // again.
    media.pause();
    run.heard(played.at(-1) ?? -1);
  }
  return { run, media, played, hear };
}

test('each expression is heard twice, and the next one comes when it is wanted', () => {
  // `c` is known and `d` begins at 4000, behind `seen`, which leaves `a` and `b`.
  const { run, media, played, hear } = start(bookOf(['a', 'b'], ['a', 'c'], ['d']), ['c']);
  expect(run.get().groups.map(({ key }) => key)).toEqual(['a', 'b']);
  hear();
  expect([run.get().pass, played]).toEqual([2, [0, 0]]);
  hear();
  vi.advanceTimersByTime(5000);
  expect([media.paused, run.get().at, played]).toEqual([true, 0, [0, 0]]);

  // Who plays on from there hears the line again, and not the next one.
  void media.play();
  // The play event found the line finished and started it anew. The run clears that mark before it
  // emits the line, so the second play event from emit.line doesn't start it once more.
  vi.advanceTimersByTime(100);
  // splice also removes the entry, so `played` is back to two and slice(2) below begins with the
  // chosen line.
  expect(played.splice(2)).toEqual([0]);

  run.chooseLine(1);
  run.setAuto(true);
  hear();
  hear();
  vi.advanceTimersByTime(700);
  // The turn comes 800 ms after the second play: not yet at 700, but done at 900.
  expect([run.get().at, played.slice(2)]).toEqual([0, [1, 1]]);
  vi.advanceTimersByTime(200);
  expect([run.get().at, [...run.get().results]]).toEqual([1, [['a', 'skip']]]);
  run.close();
});

test('keeps what became of every expression, and drills the skipped ones again', () => {
  const { run, media } = start(bookOf(['a', 'b'], ['c'], ['d']));
  run.begin({ scope: 'all', cat: 'all' });
  // The result belongs to the expression that is left: `a` becomes known as the run moves to `b`.
  // Passing both again without a result changes nothing, while `c` and `d` have none yet and are
  // skipped on leaving.
  run.go(1, 'known');
  run.keepLine(true);
  run.go(0);
  run.go(1);
  run.go(2);
  run.go(3);
  run.go(4);
  run.keepWord('d', true); // the drill doesn't wait until it is stored
  expect([...run.get().results]).toEqual([
    ['a', 'known'],
    ['b', 'saved'],
    ['c', 'skip'],
    ['d', 'saved'],
  ]);
  // `d` counts as saved but has no kept line, because only its expression was kept. The player was
  // paused when the run went past the last group.
  expect([[...run.get().kept], media.paused]).toEqual([[['b', 0]], true]);
  run.redoSkipped();
  expect([run.get().groups.map(({ key }) => key), run.get().results.size]).toEqual([['c'], 0]);
  run.close();
});

test('begins with the whole episode where nothing was heard yet', () => {
  // The only expression begins at 4000, after `seen`, so the scope `seen` would be empty.
  const { run } = start(bookOf([], [], ['d']));
  expect([run.get().scope, run.get().groups.length]).toEqual(['all', 1]);
  run.close();
  const many = start(bookOf(['a', 'a'], ['a'], ['a'], ['a'], ['a'])).run;
  many.begin({ scope: 'all', cat: 'all' });
  expect(
    many
      .get()
      .groups.flatMap(linesOfGroup)
      .map(({ index }) => index),
  ).toEqual([0, 1, 2, 3]);
  many.close();
  // At six expressions a minute, 40 take about 6.7 minutes, expected as 7; a single one still
  // gives 1.
  expect([estimateText(1), estimateText(40)]).toEqual(['约 1 分钟', '约 7 分钟']);
  expect([elapsedText(59_400), elapsedText(252_000)]).toEqual(['59 秒', '4 分 12 秒']);
});
