import { isForeignUi, uiLocale } from './pageLang';

const DAY_MS = 86_400_000;

/** Days of the local calendar, each 24 hours long whatever the clocks do. */
function dayNumber(time: number): number {
  const date = new Date(time);
  return Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY_MS;
}

/** When something was, seen from today. Both in milliseconds since the epoch. */
export function relativeDayLabel(time: number, now: number): string {
  const days = dayNumber(now) - dayNumber(time);
  if (days <= 0) return '今天';
  if (days === 1) return '昨天';
  if (days <= 30) return `${days} 天前`;
  if (isForeignUi()) {
    return new Intl.DateTimeFormat(uiLocale(), { month: 'short', day: 'numeric' }).format(time);
  }
  const date = new Date(time);
  return `${date.getMonth() + 1} 月 ${date.getDate()} 日`;
}
