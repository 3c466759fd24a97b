import { failureTextOf } from '../../src/transcription/transcriptionErrors';
import { DISK_FULL, isDiskFull } from './media';
import { MissingRecogniser } from './transcription';

/** What the learner reads when a job fails; nothing where only the kind of job tells what to say. */
export function knownFailure(error: Error): string | undefined {
  if (error instanceof MissingRecogniser && error.folder !== undefined) {
    return `缺少语音识别程序：把 ${error.programs.join(', ')} 放进 ${error.folder} 再试`;
  }
  return failureTextOf(isDiskFull(error) ? DISK_FULL : error.message);
}
