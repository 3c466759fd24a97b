import { record } from './records';

/** Reports are never sent; the browser keeps none. */
export const crashReporter = {
  start: (options: unknown) => record('crashReporter.start', options),
};
