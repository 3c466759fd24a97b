/** The speech model has to be there before the first word can be written. */
export const isModelDownloading = (percent: number): boolean => percent < 100;

export const modelProgressText = (percent: number): string =>
  isModelDownloading(percent) ? `下载模型 ${Math.round(percent)}%` : '转写中';

export const preparingText = (modelPercent: number): string =>
  isModelDownloading(modelPercent) ? `准备中 · ${modelProgressText(modelPercent)}` : '准备中';
