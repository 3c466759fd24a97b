import { DAY_MS } from '../../../../../src/core/days';
import { isForeignUi, uiLang, uiLocale } from '../../../../../src/i18n';

/** The service counts its days at UTC+8. */
const OFFSET_MS = 28_800_000;

/** When new explanations come again; times in milliseconds since the epoch. */
export function untilText(until: number | undefined, now: number): string {
  const nextMidnight = (Math.floor((now + OFFSET_MS) / DAY_MS) + 1) * DAY_MS - OFFSET_MS;
  if (until === undefined || until <= nextMidnight) return '明天 0 点';
  const day = new Date(until + OFFSET_MS);
  if (!isForeignUi()) return `${day.getUTCMonth() + 1} 月 ${day.getUTCDate()} 日`;
  const format = new Intl.DateTimeFormat(uiLocale(), {
    month: 'long',
    day: 'numeric',
    timeZone: 'UTC',
  });
  return `${uiLang() === 'en' ? 'on ' : ''}${format.format(day)}`;
}
