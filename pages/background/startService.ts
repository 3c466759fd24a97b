import { HOSTED_BACKEND } from '../../src/account/backend';
import { syncShimUiLang } from '../../src/i18n/dom';
import { loadSettings, watchSettings } from '../../src/settings/settingsStore';
import { createStudyRecords } from '../../src/studyRecords';
import { createGoogleLines } from '../../src/text/katakana';
import { startAccounts } from './accounts';
import { routeMessages } from './routeMessages';
import { studyRecordRequests } from './studyRecords';
import { textRequests } from './text';

/**
 * Starts the hidden service page. Its runtime answers every request of the application page; one
 * that no service listens to gets an empty answer.
 */
export function startService(): void {
  syncShimUiLang({ loadSettings, watchSettings });
  const records = createStudyRecords();
  routeMessages({
    ...textRequests(createGoogleLines()),
    ...studyRecordRequests(records),
    ...startAccounts({ bridge: tessaline, backend: HOSTED_BACKEND, records }),
  });
}
