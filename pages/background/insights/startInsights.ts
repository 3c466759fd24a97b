/*
 * Wires up the statistics when the background starts and returns them with the message handlers
 * that feed them. One Insights object is shared by the error listeners, the watcher of the sync,
 * the periodic sending and the handlers, so they all add to the same counters and queue.
 */
import { syncStatusItem } from '../../../src/account/accountStatus';
import { clientVersionTag } from '../../../src/insights';
import { deployment } from '../../../src/settings/serversAndAddresses';
import type { Answers } from '../routeMessages';
import { recommendationAnswers } from './channelsFromServer';
import { insightAnswers } from './insightAnswers';
import { insightStorage } from './insightStorage';
import { createInsights, type Insights } from './insights';
import { sendUsage } from './sendUsage';

const ERROR_PAUSE_MS = 60_000;

/** Reports that the background page has errors, not which ones: at most once a minute. */
function reportOwnErrors(insights: Insights) {
  // Lets the first error through even if it comes within a minute of the page's start.
  let lastAt = Number.NEGATIVE_INFINITY;
  const report = () => {
    if (performance.now() - lastAt < ERROR_PAUSE_MS) return;
    lastAt = performance.now();
    void insights.error('js_error', 'bg');
  };
  addEventListener('error', report);
  addEventListener('unhandledrejection', report);
}

/** Reports the first failure of the sync, and no other until it has worked again. */
function reportSyncFailures(insights: Insights) {
  let isReported = false;
  syncStatusItem.watch((status) => {
    // Only 'ok' arms the report again. A run of error, another state, error is reported once.
    if (status?.state === 'ok') isReported = false;
    if (status?.state !== 'error' || isReported) return;
    isReported = true;
    void insights.error('sync_failed', status.code);
  });
}

export function startInsights(deps: { readonly token: () => Promise<string | null> }): {
  readonly insights: Insights;
  readonly answers: Answers;
} {
  const { version, tessaline_client, tessaline_dev } = browser.runtime.getManifest();
  const server = {
    apiUrl: deployment.apiUrl,
    // The wrapper calls fetch as a plain function. Stored directly, it would be called as a method
    // of the options object, which browsers refuse as an illegal invocation.
    fetch: (...request: Parameters<typeof fetch>) => fetch(...request),
  };
  const insights = createInsights({
    ...server,
    storage: insightStorage,
    app: clientVersionTag(tessaline_client, version, tessaline_dev),
    token: deps.token,
  });
  reportOwnErrors(insights);
  reportSyncFailures(insights);
  sendUsage(insights);
  return { insights, answers: { ...insightAnswers(insights), ...recommendationAnswers(server) } };
}
