import type { TranscribeJobStatus } from './jobStatus';
import { timeLeftText } from './timeLeft';
import { TRANSCRIPTION_FAILED } from './transcriptionErrors';

/** The speech model has to be there before the first word can be written. */
export const isModelDownloading = (percent: number): boolean => percent < 100;

export const modelProgressText = (percent: number): string =>
  isModelDownloading(percent) ? `下载模型 ${Math.round(percent)}%` : '转写中';

export const preparingText = (modelPercent: number): string =>
  isModelDownloading(modelPercent) ? `准备中 · ${modelProgressText(modelPercent)}` : '准备中';

/** How a file's transcript is doing, on one line; null when there is nothing to tell. */
export function transcriptStatusText(status: TranscribeJobStatus | undefined): string | null {
  switch (status?.state) {
    case undefined:
    case 'none':
      return null;
    case 'done':
      return '已转写';
    case 'queued':
      return '排队中';
    case 'failed':
      return status.reason || TRANSCRIPTION_FAILED;
    case 'stopped':
      return `转写停在 ${Math.round(status.percent)}%`;
    case 'running': {
      const { step, percent, etaSec } = status;
      if (step === 'model') return preparingText(percent);
      if (step === 'audio') return '准备中';
      const done = `转写中 ${Math.round(percent)}%`;
      return etaSec === null ? done : `${done} · ${timeLeftText(etaSec)}`;
    }
  }
}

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
