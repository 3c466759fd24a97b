import { lazy } from '../../../src/state/lazy';

/** Undefined where a date cannot be read. */
export type FeedDate = number | undefined;

const YEAR_FIRST = /(\d{4})\s*[-/.年]\s*(\d{1,2})\s*[-/.月]\s*(\d{1,2})/;
const DAY_FIRST = /\b(\d{1,2})([./-])(\d{1,2})\2(\d{4})\b/;
const DAY_AND_NAME =
  /\b(\d{1,2})(?:st|nd|rd|th|er|º|ª|\.)?[\s-]+(?:de\s+)?(\p{L}+)\.?[\s,-]+(?:de\s+)?(\d{4}|\d{2})\b/u;
const NAME_AND_DAY =
  /(\p{L}+)\.?\s+(\d{1,2})(?:st|nd|rd|th)?,?\s+(?:\d{1,2}:[\d:]+\s+)?(?:[A-Z]{3,4}\s+)?(\d{4})\b/u;
const TIME =
  /(\d{1,2}):(\d{2})(?::(\d{2})(?:[.,](\d{1,3})\d*)?)?\s*([ap]\.?m\b)?\s*((?:GMT|UTC)?[+-]\d{1,2}:?\d{2}|[A-Z]{1,5}\b)?/i;

/** Minutes east of Greenwich, for the names that feeds write in place of a number. */
const ZONES: Readonly<Record<string, number>> = {
  EST: -300,
  EDT: -240,
  CST: -360,
  CDT: -300,
  MST: -420,
  MDT: -360,
  PST: -480,
  PDT: -420,
  AKST: -540,
  AKDT: -480,
  HST: -600,
  BRT: -180,
  ART: -180,
  WET: 0,
  WEST: 60,
  BST: 60,
  CET: 60,
  CEST: 120,
  MEZ: 60,
  MESZ: 120,
  EET: 120,
  EEST: 180,
  SAST: 120,
  MSK: 180,
  PKT: 300,
  IST: 330,
  ICT: 420,
  WIB: 420,
  HKT: 480,
  SGT: 480,
  AWST: 480,
  JST: 540,
  KST: 540,
  ACST: 570,
  AEST: 600,
  AEDT: 660,
  NZST: 720,
  NZDT: 780,
};

const MONTHS = ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec'];
const LANGUAGES = ['fr', 'de', 'es', 'it', 'pt', 'nl', 'sv', 'ru', 'uk', 'pl', 'hi', 'ar', 'vi'];

/** The names as they stand in a date: Russian ones, for example, are bent there. */
const foreignMonths = lazy(() => {
  const names = new Map<string, number>();
  for (const language of LANGUAGES) {
    for (const month of ['long', 'short'] as const) {
      const format = new Intl.DateTimeFormat(language, { day: 'numeric', month, timeZone: 'UTC' });
      MONTHS.forEach((_, at) => {
        const parts = format.formatToParts(Date.UTC(2024, at, 1));
        const name = parts.find(({ type }) => type === 'month')?.value ?? '';
        names.set(name.toLowerCase().replace('.', ''), at + 1);
      });
    }
  }
  return names;
});

function monthOf(name = ''): number | undefined {
  const lower = name.toLowerCase();
  const english = MONTHS.indexOf(lower.slice(0, 3)) + 1;
  return english || foreignMonths().get(lower);
}

const fullYear = (year: string) =>
  year.length > 2 ? Number(year) : Number(year) + (Number(year) < 70 ? 2000 : 1900);

type Day = readonly [year: number, month: number | undefined, day: number];

function dayOf(written: string): Day | undefined {
  const [, year, month, day] = written.match(YEAR_FIRST) ?? [];
  if (year) return [Number(year), Number(month), Number(day)];
  const [, first, sign, second, lastYear] = written.match(DAY_FIRST) ?? [];
  if (lastYear) {
    const isAmerican = sign === '/' && Number(first) <= 12;
    return isAmerican
      ? [Number(lastYear), Number(first), Number(second)]
      : [Number(lastYear), Number(second), Number(first)];
  }
  const [, name, date, endYear] = written.match(NAME_AND_DAY) ?? [];
  if (endYear) return [Number(endYear), monthOf(name), Number(date)];
  const [, before, itsName, itsYear] = written.match(DAY_AND_NAME) ?? [];
  return itsYear ? [fullYear(itsYear), monthOf(itsName), Number(before)] : undefined;
}

function minutesEast(zone = ''): number {
  const [, sign, hours, minutes] = zone.match(/^(?:GMT|UTC)?([+-])(\d{1,2}):?(\d{2})$/i) ?? [];
  if (!sign) return ZONES[zone.toUpperCase()] ?? 0;
  return (sign === '-' ? -1 : 1) * (Number(hours) * 60 + Number(minutes));
}

/** Earlier years stand for "no date". */
const FIRST_YEAR = 1000;
/** The patterns take their time over a text that is no date. */
const LONGEST = 100;

/**
 * A date as feeds write it. Without a time zone it counts as UTC: items may be told apart by their
 * date, and must have the same one on every device.
 */
export function readFeedDate(text: string): FeedDate {
  const written = text.trim().slice(0, LONGEST);
  const [year, month, day] = dayOf(written) ?? [];
  if (!year || !month || !day || year < FIRST_YEAR) return undefined;
  const midnight = new Date(Date.UTC(year, month - 1, day));
  if (midnight.getUTCMonth() !== month - 1 || midnight.getUTCDate() !== day) return undefined;
  const [, hour = '0', minute = '0', second = '0', fraction = '0', half, zone] =
    written.match(TIME) ?? [];
  const hours = half ? (Number(hour) % 12) + (/^p/i.test(half) ? 12 : 0) : Number(hour);
  const seconds = (hours * 60 + Number(minute) - minutesEast(zone)) * 60 + Number(second);
  return midnight.getTime() + seconds * 1000 + Number(fraction.padEnd(3, '0'));
}
