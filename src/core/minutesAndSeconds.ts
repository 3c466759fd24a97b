const pad = (value: number) => String(value).padStart(2, '0');

/** "1:02:03", or "2:03" under an hour. */
export function formatClock(ms: number): string {
  const seconds = Math.floor(Math.max(0, ms) / 1000);
  const [hours, minutes] = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60];
  return hours > 0
    ? `${hours}:${pad(minutes)}:${pad(seconds % 60)}`
    : `${minutes}:${pad(seconds % 60)}`;
}

/** The same for a time that may still be unknown. */
export const formatClockSafe = (ms: number): string => formatClock(Number.isFinite(ms) ? ms : 0);

export const formatDuration = (seconds: number): string => formatClock(seconds * 1000);
