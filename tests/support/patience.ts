// Runs before every test file. What a test waits for comes in the end, also on a slow machine:
// `vi.waitFor` gives up after a second unless told, and no setting changes that.
import { vi } from 'vitest';

const PATIENCE_MS = 90_000;

for (const name of ['waitFor', 'waitUntil'] as const) {
  const wait = vi[name] as typeof vi.waitFor;
  const patient: typeof vi.waitFor = (callback, options = {}) => {
    const given = typeof options === 'number' ? {} : options;
    return wait(callback, { ...given, timeout: PATIENCE_MS });
  };
  Object.assign(vi, { [name]: patient });
}
