// How days and times of day are written: in English as `src/i18n/en/datesAndTimes.json` has it, and so on.
import { isForeignUi, uiLang, uiLocale } from '../i18n';

/** "3月9日", in lists. */
export const monthAndDay = (date: Date): string => `${date.getMonth() + 1}月${date.getDate()}日`;

/** "3 月 9 日", in sentences. */
export const spacedMonthAndDay = (date: Date): string =>
  `${date.getMonth() + 1} 月 ${date.getDate()} 日`;

/** `time` in milliseconds since the epoch. */
export function formatTimeOfDay(time: number): string {
  const options: Intl.DateTimeFormatOptions = !isForeignUi()
    ? { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' }
    : uiLang() === 'en'
      ? { hour: 'numeric', minute: '2-digit', hour12: true }
      : { timeStyle: 'short' };
  return new Intl.DateTimeFormat(uiLocale(), options).format(time);
}
