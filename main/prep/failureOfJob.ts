import type { PrepTask } from '../../src/reader/records';
import {
  DOWNLOAD_FAILED,
  FAILED_WITHOUT_NETWORK,
  failureTextOf,
  missingProgramsText,
  TRANSCRIPTION_FAILED,
} from '../../src/transcription/transcriptionErrors';
import { OFFLINE } from './downloads';
import { DISK_FULL, isDiskFull } from './media';
import { MissingRecogniser } from './transcription';

/** What the learner reads when a job fails; nothing where only the kind of job tells what to say. */
export function knownFailure(error: Error): string | undefined {
  if (error instanceof MissingRecogniser && error.folder !== undefined) {
    return missingProgramsText(error.programs, error.folder);
  }
  return failureTextOf(isDiskFull(error) ? DISK_FULL : error.message);
}

/** What the learner reads when an episode's preparation has failed at this step. */
export function episodeFailure(error: Error, task: PrepTask | null): string {
  const known = knownFailure(error);
  if (known) return known;
  // On a full disk there may be no note of the first step.
  if (task && task.step !== 'download') return TRANSCRIPTION_FAILED;
  return error.message === OFFLINE && task?.engine ? FAILED_WITHOUT_NETWORK : DOWNLOAD_FAILED;
}
