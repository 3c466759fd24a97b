import { DAY_MS, daysSince, midnightOf } from '../../../src/core/days';
import { monthAndDay, spacedMonthAndDay } from '../../../src/core/howDatesAreWritten';
import { isForeignUi, uiLocale } from '../../../src/i18n';

const WEEKDAYS = ['周日', '周一', '周二', '周三', '周四', '周五', '周六'] as const;

const pad = (value: number) => String(value).padStart(2, '0');

/** "3月9日", with its year unless that is the present one. */
function dayLabel(published: Date, now: number): string {
  const day = monthAndDay(published);
  const year = published.getFullYear();
  return year === new Date(now).getFullYear() ? day : `${year}年${day}`;
}

export function formatItemDate(publishedAt: number | null, now = Date.now()): string {
  if (publishedAt === null) return '';
  const published = new Date(publishedAt);
  if (midnightOf(publishedAt) !== midnightOf(now)) return dayLabel(published, now);
  return `今天 ${pad(published.getHours())}:${pad(published.getMinutes())}`;
}

export function formatPublishDate(publishedAt: number | null, now = Date.now()): string {
  if (publishedAt === null) return '';
  const published = new Date(publishedAt);
  return `${dayLabel(published, now)} ${WEEKDAYS[published.getDay()]}`;
}

/** How many days ago something was. Both times in milliseconds since the epoch. */
export function daysAgoLabel(time: number, now: number): string {
  const days = daysSince(time, now);
  if (days <= 0) return '今天';
  return days === 1 ? '昨天' : `${days} 天前`;
}

/** The same, and its date after a month. */
export function relativeDayLabel(time: number, now: number): string {
  if (daysSince(time, now) <= 30) return daysAgoLabel(time, now);
  if (isForeignUi()) {
    return new Intl.DateTimeFormat(uiLocale(), { month: 'short', day: 'numeric' }).format(time);
  }
  return spacedMonthAndDay(new Date(time));
}

/** What home says of a show that had something new. */
export function updatedLabel(time: number | null, now: number): string {
  if (time === null) return '';
  const days = daysSince(time, now);
  if (days <= 0) return '今天更新';
  return days === 1 ? '昨天更新' : `${days} 天前更新`;
}

/** How long ago an episode of a show that isn't followed yet appeared, ever more roughly. */
export function ageLabel(publishedAt: number | null, now = Date.now()): string {
  if (publishedAt === null) return '';
  const days = Math.max(0, Math.floor((now - publishedAt) / DAY_MS));
  if (days < 1) return '今天';
  if (days < 7) return `${days} 天前`;
  if (days < 30) return `${Math.floor(days / 7)} 周前`;
  if (days < 365) return `${Math.floor(days / 30)} 个月前`;
  return `${Math.floor(days / 365)} 年前`;
}
