import { deviceOsOf } from '../../../src/insights';
import { loadSettings } from '../../../src/settings/settingsStore';
import { startPeriodicTasks } from '../periodicTasks';
import type { Insights } from './insights';

const SENT_EVERY_MINUTES = 10;

/** Tells once a day that the application is used, and for which languages. */
async function beat(insights: Insights) {
  const settings = await loadSettings().catch(() => null);
  const languages = settings && `${settings.studyLang}>${settings.nativeLang}`;
  await insights.heartbeat(languages ?? undefined, deviceOsOf(navigator.userAgent));
}

/** Sends the usage figures now and then. */
export function sendUsage(insights: Insights): void {
  void beat(insights);
  startPeriodicTasks({
    telemetry: { minutes: SENT_EVERY_MINUTES, run: () => beat(insights).then(insights.flush) },
  });
  addEventListener('pagehide', () => void insights.save());
}
