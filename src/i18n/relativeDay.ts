import { isForeignUi, uiLocale } from './pageLang';

const DAY_MS = 86_400_000;

/** Days of the local calendar, each 24 hours long whatever the clocks do. */
function dayNumber(time: number): number {
  const date = new Date(time);
  return Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY_MS;
}

const daysBetween = (time: number, now: number) => dayNumber(now) - dayNumber(time);

/** How many days ago something was. Both times in milliseconds since the epoch. */
export function daysAgoLabel(time: number, now: number): string {
  const days = daysBetween(time, now);
  if (days <= 0) return '今天';
  return days === 1 ? '昨天' : `${days} 天前`;
}

/** The same, and its date after a month. */
export function relativeDayLabel(time: number, now: number): string {
  if (daysBetween(time, now) <= 30) return daysAgoLabel(time, now);
  if (isForeignUi()) {
    return new Intl.DateTimeFormat(uiLocale(), { month: 'short', day: 'numeric' }).format(time);
  }
  const date = new Date(time);
  return `${date.getMonth() + 1} 月 ${date.getDate()} 日`;
}
