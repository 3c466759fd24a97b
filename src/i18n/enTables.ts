import account from './en/account.json';
import app from './en/app.json';
import common from './en/common.json';
import datesAndTimes from './en/datesAndTimes.json';
import localFiles from './en/localFiles.json';
import reading from './en/reading.json';
import recommended from './en/recommended.json';
import settings from './en/settings.json';
import studyBar from './en/studyBar.json';
import type { LocaleTable } from './localeTable';

/** The order counts: between patterns of equal length the earlier table's is tried first. */
export const EN_TABLES: readonly LocaleTable[] = [
  common,
  studyBar,
  settings,
  localFiles,
  account,
  reading,
  datesAndTimes,
  app,
  recommended,
];
