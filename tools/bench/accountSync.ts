/*
 * Measures what it costs to sync saved words: the time of a first sync of many, and the time and
 * traffic of a later one after a single change. `syncTwice` sets up its own services and one
 * installation, records both syncs through a metered fetch, and then repeats the requests of the
 * first one bare as a yardstick.
 */
import { registerHooks } from 'node:module';
import { createServices } from '../../fixtures/services';
import type { SavedWord } from '../../src/saved';
import type { Measurement } from '../measurement';

// npm's `electron` would try to download its binary.
const standIn = new URL('../../chromium-desktop/index.ts', import.meta.url).href;
// The hook works only for modules resolved after this call. That is why `syncTwice` imports the
// installation dynamically: a static import would be resolved before this line runs.
registerHooks({
  resolve: (name, context, next) => next(name === 'electron' ? standIn : name, context),
});

/**
 * Each number gives an id of its own and a time that many seconds into 2026, so word 90 was saved
 * at 00:01:30 UTC.
 */
const wordOf = (n: number): SavedWord => ({
  id: `語${n}|ご`,
  lemma: `語${n}`,
  reading: 'ご',
  pos: '名詞',
  gloss: 'word; language',
  platform: 'youtube',
  episodeId: 'dQw4w9WgXcQ',
  episodeTitle: 'だい一話',
  cueIndex: n,
  ms: n * 1000,
  savedAt: new Date(Date.UTC(2026, 0, 1) + n * 1000).toISOString(),
  sentence: 'この文は機械を離れません。',
});

/** What goes over the wire: its size, and the requests, to send them again by hand. */
function createMeter() {
  const meter = {
    sent: [] as Parameters<typeof fetch>[],
    bytes: 0,
    async fetch(...request: Parameters<typeof fetch>) {
      meter.sent.push(request);
      const response = await fetch(...request);
      // Counting uses up the body, so the caller gets a new response made from the text. An empty
      // answer becomes null, because a status such as 204 allows no body at all.
      const answer = await response.text();
      meter.bytes += `${request[0]}${request[1]?.body ?? ''}${answer}`.length;
      return new Response(answer || null, response);
    },
  };
  return meter;
}

async function timeOf(work: () => Promise<unknown>): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

/** Syncs as many words, and later, when only one of them was changed. */
async function syncTwice(count: number) {
  const { createInstallation, shareGlobals } = await import('../../tests/support/installation');
  const services = await createServices();
  const user = { email: 'anna@example.com', password: 'password' };
  services.users.add(user);
  shareGlobals();
  const meter = createMeter();
  const anonKey = services.deployment.backendAnonKey ?? '';
  const backend = { url: services.url, anonKey, fetch: meter.fetch };
  const one = createInstallation(backend, () => services.clock.offsetMs);
  await one.start();
  await one.request('ACCOUNT_SIGN_IN', user);
  await one.start();

  async function sync(saved: readonly SavedWord[]) {
    await one.run(() => browser.storage.local.set({ saved }));
    // Sets a new array instead of emptying the old one, which the first result still holds for the
    // bare requests.
    Object.assign(meter, { sent: [], bytes: 0 });
    const ms = await timeOf(() => one.request('SYNC_NOW'));
    return { ms, bytes: meter.bytes, sent: meter.sent };
  }
  const words = Array.from({ length: count }, (_, n) => wordOf(n));
  const first = await sync(words);
  services.clock.offsetMs += 300_000; // until the next regular sync, which looks back once
  // Takes the one look back out of the way, so that it does not count towards the second sync.
  await one.request('SYNC_NOW');
  services.clock.offsetMs += 300_000;
  // The time comes from the services' clock, which has been moved forward, so the changed word is
  // newer than its first version.
  const changed = { ...wordOf(0), savedAt: new Date(services.clock.now()).toISOString() };
  const second = await sync([...words.slice(1), changed]);

  const bareMs = await timeOf(async () => {
    for (const [address, init] of first.sent) {
      // The recorded signal may have been aborted by now and would stop the request. Reading the
      // JSON makes the bare time include the whole answer.
      await (await fetch(address, { ...init, signal: null })).json();
    }
  });
  one.remove();
  await services.close();
  return { first, second, bareMs };
}

let large: ReturnType<typeof syncTwice> | undefined;
const many = () => {
  // Keeps the promise, not its result, so the large run happens once, for whichever measurement
  // asks first.
  large ??= syncTwice(20_000);
  return large;
};

export const measurements: readonly Measurement[] = [
  {
    name: 'a first sync of 20,000 words against its bare requests',
    unit: '×',
    atMost: 4,
    async measure() {
      const { first, bareMs } = await many();
      return first.ms / bareMs;
    },
  },
  {
    name: 'a sync of one changed word against that first one',
    unit: '×',
    atMost: 0.5,
    async measure() {
      const { first, second } = await many();
      return second.ms / first.ms;
    },
  },
  {
    name: 'what one changed word among 20,000 sends and reads, against one among 20',
    unit: '×',
    atMost: 1.2,
    // Both second syncs carry one changed word, so the ratio stays near 1 as long as the unchanged
    // words cost no traffic.
    measure: async () => (await many()).second.bytes / (await syncTwice(20)).second.bytes,
  },
];
