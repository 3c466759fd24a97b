/*
 * Builds the function with which channels are answered when each argument can be judged without
 * the others. The checks stand in the order of the arguments, and one failure refuses the whole
 * call before `run` sees anything.
 */
import type { CallChannel } from '../../../src/bridge/channel';
import { answerCall, type HostIpc } from '../../hostChannels';

type Check<T> = (value: unknown) => value is T;
/** One for each argument. */
type Checks<Args extends readonly unknown[]> = { readonly [At in keyof Args]: Check<Args[At]> };

export const isFlag = (value: unknown): value is boolean => typeof value === 'boolean';

export const optional =
  <T>(check: Check<T>): Check<T | undefined> =>
  (value): value is T | undefined =>
    value === undefined || check(value);

/**
 * `NoInfer` lets the channel alone decide the argument types; checks and `run` must then fit them.
 */
export type Answer = <Args extends readonly unknown[], Result>(
  channel: CallChannel<Args, Result>,
  checks: Checks<NoInfer<Args>>,
  run: (...args: NoInfer<Args>) => Result | Promise<Result>,
) => void;

/** Answers channels whose arguments can be checked one by one. */
export function createAnswer(ipc: HostIpc): Answer {
  return <Args extends readonly unknown[], Result>(
    channel: CallChannel<Args, Result>,
    checks: Checks<Args>,
    run: (...args: Args) => Result | Promise<Result>,
  ) => {
    const all = checks as readonly Check<unknown>[];
    // A missing argument is checked as undefined, so only `optional` checks let it pass. Surplus
    // ones are cut off: with two checks, three arguments become two.
    const read = (args: readonly unknown[]) =>
      all.every((check, at) => check(args[at]))
        ? (args.slice(0, all.length) as unknown as Args)
        : null;
    answerCall(ipc, channel, { read }, (args) => run(...args));
  };
}
