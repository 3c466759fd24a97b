/*
 * Connects the dictation store to the browser and to the practice pages. A page's report is taken
 * in first and then a flush is started, while a full flush also runs at browser start and every
 * ten minutes.
 */
import { uiLang } from '../../../src/i18n';
import { practiceRequests } from '../../../src/practice/requests';
import { MOST_TRICKY_WORDS } from '../../../src/practice/trickyWords';
import { deployment } from '../../../src/settings/serversAndAddresses';
import { startPeriodicTasks } from '../periodicTasks';
import { type Answers, answersTo } from '../routeMessages';
import { createDictationStats, type DictationDeps, type DictationStats } from './dictationStats';

export function startDictation(deps: Pick<DictationDeps, 'installId' | 'token' | 'scope'>): {
  readonly dictation: DictationStats;
  readonly answers: Answers;
} {
  const dictation = createDictationStats({
    ...deps,
    appVersion: browser.runtime.getManifest().version,
    lang: uiLang,
    apiUrl: deployment.apiUrl,
    fetch: (...request) => fetch(...request),
  });

  const flushAll = () => dictation.flush(true);
  browser.runtime.onStartup.addListener(flushAll);
  startPeriodicTasks({ 'dictation-flush': { minutes: 10, run: flushAll } });

  const answers = answersTo(practiceRequests, {
    async report({ payload }) {
      const { session } = await dictation.ingest(payload);
      // The page gets its answer without waiting for this flush. The argument is true only once
      // the session has an end, so a report in mid-session passes false.
      void dictation.flush(session.endedAt !== null);
      return { ok: true };
    },
    trickyWords: async () => ({ words: await dictation.trickyWords(MOST_TRICKY_WORDS) }),
  });
  return { dictation, answers };
}
