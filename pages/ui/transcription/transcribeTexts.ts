import type { TranscribeJobStatus } from '../../../src/transcription/jobStatus';

/** What the button does that begins a transcription, or goes on with it. */
export function localTranscribeLabel(status: TranscribeJobStatus | undefined): string {
  switch (status?.state) {
    case 'failed':
      return '重试';
    case 'stopped':
      return '接着转写';
    case 'done':
      return '重新转写';
    default:
      return '转写这集';
  }
}

export const localTranscribePercent = (status: TranscribeJobStatus | undefined): number =>
  status && 'percent' in status ? Math.round(status.percent) : 0;
