import type { PrepTask } from '../../../src/reader/records';
import { OFFLINE } from '../downloads';
import { knownFailure } from '../knownErrors';

/** Stopped until the machine has mains power again. */
export const ON_BATTERY = 'on-battery';

/** What the learner reads when an episode's preparation has failed at this step. */
export function episodeFailure(error: Error, task: PrepTask | null): string {
  const known = knownFailure(error);
  if (known) return known;
  // On a full disk there may be no note of the first step.
  if (task && task.step !== 'download') return '转写失败';
  return error.message === OFFLINE && task?.engine ? '转写失败，检查网络后再试' : '下载失败';
}
