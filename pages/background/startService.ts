import { HOSTED_BACKEND } from '../../src/account/backend';
import { syncShimUiLang } from '../../src/i18n/dom';
import { loadSettings, watchSettings } from '../../src/settings/settingsStore';
import { createStudyRecords } from '../../src/studyRecords';
import { startAccounts } from './accounts';
import { createPageEnglishBreaks, englishBreaksRequests } from './englishBreaks';
import { routeMessages } from './routeMessages';
import { studyRecordRequests } from './studyRecords';
import { createPageTokenizer, tokenizingRequests } from './tokenizing';

/**
 * Starts the hidden service page. Its runtime answers every request of the application page; one
 * that no service listens to gets an empty answer.
 */
export function startService(): void {
  syncShimUiLang({ loadSettings, watchSettings });
  const englishBreaks = createPageEnglishBreaks();
  const records = createStudyRecords();
  routeMessages({
    ...tokenizingRequests(createPageTokenizer(), englishBreaks),
    ...englishBreaksRequests(englishBreaks),
    ...studyRecordRequests(records),
    ...startAccounts({ bridge: tessaline, backend: HOSTED_BACKEND, records }),
  });
}
