import type { ReferenceTime } from '../../../../src/core/times';
import { createObservable, type Observable } from '../../../../src/state/observable';
import { type PlayedMedia, togglePlayback } from '../../kit';
import {
  type EpisodeExpression,
  type EpisodeExpressions,
  type ExpressionLine,
  expressionsOfEpisode,
  type StudyCommands,
} from '../../session';
import type { CasualSpeechState } from '../../stores/study';
import { LINES_A_GROUP, PLAYS_A_LINE, TURN_AFTER_MS } from './linesPlaysAndPauses';

/** What became of an expression. */
export type QuickResult = 'known' | 'saved' | 'skip';

export interface QuickChoice {
  /** What was played already, or all there is. */
  readonly scope: CasualSpeechState['scope'];
  /** A category id or `all`. */
  readonly cat: string;
}

export interface QuickState extends QuickChoice {
  /** The expressions of this run; one that gets known meanwhile stays. */
  readonly groups: readonly EpisodeExpression[];
  /** The one whose turn it is; behind the last one the run is over. */
  readonly at: number;
  /** By group key. */
  readonly results: ReadonlyMap<string, QuickResult>;
  /** The saved line of each group, by its index. */
  readonly kept: ReadonlyMap<string, number>;
  /** Groups whose expression was saved itself. */
  readonly keptWords: ReadonlySet<string>;
  /** Which of the lines of the group is heard. */
  readonly lineAt: number;
  /** The play of that line, from 1. */
  readonly pass: number;
  /** The next expression comes by itself. */
  readonly isAuto: boolean;
  /** How long the run took, once it is over. */
  readonly elapsedMs: number;
}

/** Leads through the expressions of an episode that the learner does not know yet. */
export interface QuickRun extends Observable<QuickState> {
  /** A line was played to its end. */
  heard(index: number): void;
  /** An expression that is left without a result counts as skipped. */
  go(at: number, result?: QuickResult): void;
  chooseLine(at: number): void;
  /** The line again, from its first play. */
  replay(): void;
  togglePlay(): void;
  setAuto(isOn: boolean): void;
  /** The line that is heard was saved, or is no longer. */
  keepLine(isKept: boolean): void;
  /** The same for the expression of a group. */
  keepWord(key: string, isKept: boolean): void;
  /** Where the film had come to before. */
  readonly seen: ReferenceTime;
  /** What there is to drill. */
  find(choice: QuickChoice): EpisodeExpressions['sorted'];
  /** Whether the film has come to any expression yet, known or not. */
  hasMetAny(): boolean;
  begin(choice: QuickChoice): void;
  /** The skipped ones once more. */
  redoSkipped(): void;
  close(): void;
}

export interface QuickRunDeps {
  readonly book: CasualSpeechState;
  readonly known: { get(): ReadonlySet<string> };
  readonly emit: Pick<StudyCommands, 'line'>;
  readonly media: PlayedMedia;
  /** In milliseconds. */
  readonly now?: () => number;
}

/** Each line once, in the order in which the expression is met. */
export const linesOfGroup = ({ items }: EpisodeExpression): readonly ExpressionLine[] =>
  [...new Map(items.map(({ line }) => [line.index, line])).values()].slice(0, LINES_A_GROUP);

export function currentLine({ groups, at, lineAt }: QuickState): ExpressionLine | undefined {
  const lines = groups[at] ? linesOfGroup(groups[at]) : [];
  return lines[lineAt] ?? lines[0];
}

export function createQuickRun(deps: QuickRunDeps): QuickRun {
  const { book, known, emit, media, now = Date.now } = deps;
  let startedAt = now();
  /** The line was played often enough. The player only goes on from there to play it again. */
  let isThrough = false;
  let turnTimer: ReturnType<typeof setTimeout> | undefined;

  const find = ({ scope, cat }: QuickChoice) =>
    expressionsOfEpisode(book.episode?.lines ?? [], { seen: book.seen, scope, cat }).sorted.filter(
      ({ key }) => !known.get().has(key),
    );

  const runOf = (choice: QuickChoice, groups: QuickState['groups'] = find(choice)) => ({
    ...choice,
    groups,
    at: 0,
    lineAt: 0,
    pass: 1,
    elapsedMs: 0,
    results: new Map<string, QuickResult>(),
    kept: new Map<string, number>(),
    keptWords: new Set<string>(),
  });

  const seen: QuickChoice = { scope: 'seen', cat: 'all' };
  const first = find(seen).length > 0 ? seen : { ...seen, scope: 'all' as const };
  const { get, subscribe, patch } = createObservable<QuickState>({
    ...runOf(first),
    isAuto: false,
  });

  function play(pass: number) {
    clearTimeout(turnTimer);
    isThrough = false;
    if (get().pass !== pass) patch({ pass });
    const line = currentLine(get());
    if (!line) return;
    emit.line(line.index);
    // An article is only read aloud when somebody asks for it.
    if (media.paused) togglePlayback(media);
  }

  /** Nobody has to look at the screen. */
  function turnLater() {
    clearTimeout(turnTimer);
    if (isThrough && get().isAuto) turnTimer = setTimeout(() => go(get().at + 1), TURN_AFTER_MS);
  }

  function go(at: number, result?: QuickResult) {
    const { groups, at: before, results } = get();
    if (at === before) {
      play(1);
      return;
    }
    const key = groups[before]?.key;
    const isTold = key === undefined || (!result && results.has(key));
    patch({
      at,
      lineAt: 0,
      pass: 1,
      results: isTold ? results : new Map(results).set(key, result ?? 'skip'),
    });
    if (at < groups.length) play(1);
    else {
      clearTimeout(turnTimer);
      media.pause();
      patch({ elapsedMs: now() - startedAt });
    }
  }

  function begin(choice: QuickChoice, groups?: readonly EpisodeExpression[]) {
    startedAt = now();
    patch(runOf(choice, groups));
    play(1);
  }

  function heard(index: number) {
    if (isThrough || currentLine(get())?.index !== index) return;
    if (get().pass < PLAYS_A_LINE) {
      play(get().pass + 1);
      return;
    }
    isThrough = true;
    media.pause();
    turnLater();
  }

  function keep(key: string, change: Partial<Pick<QuickState, 'kept' | 'keptWords'>>) {
    const { kept, keptWords } = { ...get(), ...change };
    const results = new Map(get().results);
    if (kept.has(key) || keptWords.has(key)) results.set(key, 'saved');
    else results.delete(key);
    patch({ ...change, results });
  }

  const playAgain = () => {
    if (isThrough) play(1);
  };
  media.addEventListener('play', playAgain);
  play(1);

  return {
    get,
    subscribe,
    find,
    heard,
    go,
    chooseLine(lineAt) {
      patch({ lineAt });
      play(1);
    },
    replay: () => play(1),
    togglePlay() {
      if (media.paused && isThrough) play(1);
      else togglePlayback(media);
    },
    setAuto(isAuto) {
      patch({ isAuto });
      turnLater();
    },
    keepLine(isKept) {
      const { groups, at } = get();
      const [key, line] = [groups[at]?.key, currentLine(get())];
      if (key === undefined || !line) return;
      const kept = new Map(get().kept);
      if (isKept) kept.set(key, line.index);
      else kept.delete(key);
      keep(key, { kept });
    },
    keepWord(key, isKept) {
      const keptWords = new Set(get().keptWords);
      if (isKept) keptWords.add(key);
      else keptWords.delete(key);
      keep(key, { keptWords });
    },
    seen: book.seen,
    hasMetAny: () =>
      book.episode?.lines.some(({ begin, hits }) => begin <= book.seen && hits.length > 0) === true,
    begin,
    redoSkipped() {
      const { groups, results, scope, cat } = get();
      begin(
        { scope, cat },
        groups.filter(({ key }) => results.get(key) === 'skip'),
      );
    },
    close() {
      media.removeEventListener('play', playAgain);
      clearTimeout(turnTimer);
    },
  };
}
