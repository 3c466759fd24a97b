import type { TranscribeJobStatus } from '../../../src/transcription/jobStatus';

/**
 * What the button does that begins a transcription, or goes on with it; null where another one would be
 * the same.
 */
export function localTranscribeLabel(status: TranscribeJobStatus | undefined): string | null {
  switch (status?.state) {
    case 'failed':
      return '重试';
    case 'stopped':
      return '接着转写';
    case 'done':
      return status.canBeRemade ? '重新转写' : null;
    default:
      return '转写这集';
  }
}

export const localTranscribePercent = (status: TranscribeJobStatus | undefined): number =>
  status && 'percent' in status ? Math.round(status.percent) : 0;
