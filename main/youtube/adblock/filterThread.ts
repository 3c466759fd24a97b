import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { createJobRunner } from '../../threads';
import type { buildRules, FilterSources } from './buildRules';

/** Needed once a week: the thread ends with its work. `threadDir` holds the built threads. */
export async function buildInThread(
  threadDir: string,
  sources: FilterSources,
): Promise<Uint8Array> {
  const thread = createJobRunner<{ buildRules: typeof buildRules }>({
    start: () => new Worker(join(threadDir, 'filters.js')),
  });
  try {
    return await thread.run('buildRules', sources);
  } finally {
    thread.stop();
  }
}
