// What the host asked for and Chromium cannot do. Tests read it.

export interface CallRecord {
  /** `shell.openExternal`, `window(tessaline-mini).setAlwaysOnTop` … */
  readonly call: string;
  readonly args: readonly unknown[];
}

const calls: CallRecord[] = [];

/** Enough to look back on; a long run must not grow. */
const KEPT = 1000;

export function record(call: string, ...args: readonly unknown[]): void {
  calls.push({ call, args });
  if (calls.length > KEPT) calls.shift();
}

export const recordedCalls = (): readonly CallRecord[] => calls;
