// How a recording compares with the line's own sound. Times in milliseconds.

/** No slower and no faster, as far as anybody hears. */
const SAME_PACE_MS = 250;
const SAME_PACE = '差不多';

const seconds = (ms: number) => (ms / 1000).toFixed(1);

/** How a take's length compares with the original's. */
export function paceText(ms: number, originalMs: number): string {
  const difference = ms - originalMs;
  if (Math.abs(difference) < SAME_PACE_MS) return SAME_PACE;
  return difference > 0 ? `慢 ${seconds(difference)}` : `快 ${seconds(-difference)}`;
}

export const originalLabel = (ms: number): string => `原声 ${seconds(ms)} 秒`;

export const takeLabel = (no: number, ms: number, pace: string): string =>
  `第 ${no} 遍 ${seconds(ms)} 秒，${pace}`;

export const takeSummary = (no: number, pace: string): string =>
  pace === SAME_PACE ? `${no} 和原声差不多` : `${no} 比原声${pace}″`;
