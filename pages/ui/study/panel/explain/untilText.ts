import { DAY_MS } from '../../../../../src/core/days';
import { formatTimeOfDay, spacedMonthAndDay } from '../../../../../src/core/howDatesAreWritten';
import { isForeignUi, uiLang, uiLocale } from '../../../../../src/i18n';

/** The service counts its days at UTC+8. */
const OFFSET_MS = 28_800_000;
const isServiceTime = (time: Date) => time.getTimezoneOffset() * -60_000 === OFFSET_MS;

/** When new explanations come again, by the learner's clock; times in milliseconds since the epoch. */
export function untilText(until: number | undefined, now: number): string {
  const nextMidnight = (Math.floor((now + OFFSET_MS) / DAY_MS) + 1) * DAY_MS - OFFSET_MS;
  const isTomorrow = until === undefined || until <= nextMidnight;
  const time = new Date(isTomorrow ? nextMidnight : until);
  // Midnight there is another hour elsewhere, and often today.
  const hasHour = !isServiceTime(time);
  if (isTomorrow && !hasHour) return '明天 0 点';
  if (!isForeignUi()) {
    const day = spacedMonthAndDay(time);
    return hasHour ? `${day} ${formatTimeOfDay(time.getTime())}` : day;
  }
  const format = new Intl.DateTimeFormat(uiLocale(), {
    month: 'long',
    day: 'numeric',
    ...(hasHour && { hour: 'numeric', minute: '2-digit' }),
  });
  return `${uiLang() === 'en' ? 'on ' : ''}${format.format(time)}`;
}
