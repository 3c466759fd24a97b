export const DAY_MS = 86_400_000;

/** The date (YYYY-MM-DD) on this machine's calendar. */
export function localDay(date = new Date()): string {
  const twoDigits = (value: number) => String(value).padStart(2, '0');
  const year = String(date.getFullYear()).padStart(4, '0');
  return `${year}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
}

/** When the day of a time began here, or one before it. Days are not always equally long. */
export function midnightOf(time: number, daysBefore = 0): number {
  const date = new Date(time);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() - daysBefore).getTime();
}

/** How many midnights lie between two times; negative for a time to come. */
export const daysSince = (time: number, now: number): number =>
  Math.round((midnightOf(now) - midnightOf(time)) / DAY_MS);
