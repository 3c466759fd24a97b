import type { PrepTask } from '../../../src/reader/records';
import { knownFailure } from '../knownFailure';

/** Stopped until the machine has mains power again. */
export const ON_BATTERY = 'on-battery';

/** What the learner reads when an episode's preparation has failed at this step. */
export function episodeFailure(error: Error, task: PrepTask | null): string {
  const known = knownFailure(error);
  if (known) return known;
  const isLoading = task?.step === 'download' || task?.step === 'remux';
  if (isLoading && task.engine) return '转写失败，检查网络后再试';
  if (error.message === 'stalled') return '下载没有进度';
  return task?.step === 'download' ? '下载失败' : '转写失败';
}
