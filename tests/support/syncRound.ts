// One account on two installations. Its user changes, deletes and adds at random, while everything
// that can go wrong does.
import { setImmediate } from 'node:timers/promises';
import { isDeepStrictEqual } from 'node:util';
import type { Services } from '../../fixtures/services';
import { createRandom } from '../../fixtures/services/random';
import { loadFlows, removeFlow, saveFlows, upsertFlow } from '../../src/flows';
import { removeSavedWord, savedWordId, saveWord, storeSavedLine } from '../../src/saved';
import { saveSettings } from '../../src/settings/settingsStore';
import { createInstallation, type Installation } from './installation';

const PASSWORD = 'password';
const HOUR_MS = 3_600_000;
const WORDS = ['犬', '猫', '鳥', '魚'];
const FLOWS = ['first', 'second'];
/**
 * One of these is spread into a fault on `/rest/v1/` with `times: 3` and `chance: 0.5`, so an
 * entry holds only what sets it apart; a key named `on`, `times` or `chance` would be overwritten
 * there.
 */
const FAULTS = [
  { cut: 'before' },
  { cut: 'after' },
  { cut: 'midway' },
  { answer: { status: 503 } },
  { commitMs: 20 },
] as const;
const EPISODES = ['youtube:a', 'local:b'];

/** Everything that shall be the same on all of a user's machines, by names of its own. */
async function holdings(one: Installation): Promise<Readonly<Record<string, unknown>>> {
  const stored = await one.run(() => browser.storage.local.get(null));
  const { saved, lines, kivReports, settings, flows } = stored as {
    saved?: { id: string; savedAt: string }[];
    lines?: { id: string; savedAt: string }[];
    kivReports?: { index: number }[];
    settings?: { fontVw?: number };
    flows?: { flows: { id: string; name: string }[] };
  };
  // The kind stands before each id, so that a word, a line and a flow with the same id stay apart
  // in one record. The values are what has to agree: the time for words and lines, the name for
  // flows. For reports and known phrases presence is enough, hence `true`.
  return Object.fromEntries([
    ...(saved ?? []).map(({ id, savedAt }) => [`word ${id}`, savedAt]),
    ...(lines ?? []).map(({ id, savedAt }) => [`line ${id}`, savedAt]),
    ...(kivReports ?? []).map(({ index }) => [`report ${index}`, true]),
    ...(flows?.flows ?? []).map(({ id, name }) => [`flow ${id}`, name]),
    ...Object.entries(stored).filter(([key]) => key.startsWith('kivSeen:')),
    ...(await one.bridge.reader.known()).map((phrase) => [`known ${phrase}`, true]),
    ['size', settings?.fontVw],
  ]);
}

/** Answers what is wrong in the end, and how it came; nothing when all is well. */
export async function playSyncRound(services: Services, seed: string): Promise<readonly string[]> {
  // The choices of a round come from this one generator, so a draw that is added, dropped or moved
  // changes the story that a known seed tells.
  const random = createRandom(seed);
  const below = (count: number) => Math.floor(random.fraction() * count);
  const pick = <T>(list: readonly T[]): T => list[below(list.length)] as T;

  const email = `${random.uuid()}@example.com`;
  services.users.add({ email, password: PASSWORD });
  // Counts the open requests of both installations, which share this backend. The `finally` also
  // lowers it after a failed request; otherwise `pass` would wait forever.
  let underway = 0;
  const backend = {
    url: services.url,
    anonKey: services.deployment.backendAnonKey ?? '',
    async fetch(...request: Parameters<typeof fetch>) {
      underway++;
      try {
        return await fetch(...request);
      } finally {
        underway--;
      }
    },
  };
  const install = () => createInstallation(backend, () => services.clock.offsetMs);
  const both = [install(), install()] as const;
  // The clocks can be up to two hours apart, while `expected` follows the order in which the deeds
  // are played. So the later deed has to win even when the machine that did it is an hour behind.
  for (const one of both) one.skewMs = pick([-HOUR_MS, 0, HOUR_MS]);

  const story: string[] = [];
  const tell = (one: Installation, text: string) =>
    story.push(`${one === both[0] ? 'A' : 'B'} ${text}`);
  /** What the user did last to a thing, unless it was a deletion. */
  const expected = new Map<string, unknown>();
  // Holds the deeds begun inside a sync. The interruption does not wait for them, so the main loop
  // empties this list before it goes on.
  const meanwhile: Promise<unknown>[] = [];

  const timeOf = (one: Installation) => one.run(() => new Date(Date.now()));
  /** Minutes never pass within a request: the clocks are compared by how long one took. */
  async function pass() {
    // Milliseconds in spite of the name: from 15 seconds up to about ten minutes, as
    // `below(600_000)` ends at 599,999.
    const minutes = 15_000 + below(600_000);
    while (underway > 0) await new Promise((resolve) => setTimeout(resolve, 2));
    services.clock.offsetMs += minutes;
  }

  async function isSignedIn(one: Installation): Promise<boolean> {
    // Starts first, which also brings back an installation that a trouble has killed. After the
    // one attempt to sign in it starts and asks again; the answer is false when that failed, for
    // instance offline.
    const status = async () => {
      await one.start();
      return (await one.request('ACCOUNT_STATUS')) as { state: string };
    };
    if ((await status()).state === 'signed-in') return true;
    await one.request('ACCOUNT_SIGN_IN', { email, password: PASSWORD });
    return (await status()).state === 'signed-in';
  }

  async function removeIfThere(one: Installation, name: string, remove: () => Promise<unknown>) {
    if (!(name in (await holdings(one)))) return;
    tell(one, `removes ${name}`);
    // A deleted name is dropped from `expected`, not expected to be gone: the round then only asks
    // that both machines agree on it. That a deletion holds is tried apart, at the end.
    expected.delete(name);
    await one.run(remove);
  }

  const deeds: readonly ((one: Installation) => Promise<unknown>)[] = [
    async (one) => {
      // One reading serves both as the argument for the store and as the value in `expected`, so
      // the two can be compared to the millisecond.
      const at = timeOf(one);
      const lemma = pick(WORDS);
      tell(one, `saves ${lemma}`);
      expected.set(`word ${savedWordId(lemma, '')}`, at.toISOString());
      await one.run(() => saveWord({ lemma }, at));
    },
    async (one) => {
      const id = savedWordId(pick(WORDS), '');
      await removeIfThere(one, `word ${id}`, () => removeSavedWord(id));
    },
    async (one) => {
      const at = timeOf(one);
      const begin = 1000 * below(3);
      tell(one, `saves line ${begin}`);
      expected.set(`line youtube:a|${begin}`, at.toISOString());
      const line = { platform: 'youtube', episodeId: 'a', title: '', index: 0, begin } as const;
      await one.run(() => storeSavedLine(line, at));
    },
    async (one) => {
      const fontVw = below(1e6);
      tell(one, `sets the size to ${fontVw}`);
      expected.set('size', fontVw);
      await one.run(() => saveSettings({ fontVw }));
    },
    async (one) => {
      const [id, name] = [pick(FLOWS), String(below(1e6))];
      tell(one, `names flow ${id} ${name}`);
      expected.set(`flow ${id}`, name);
      const flow = { id, name, steps: [{ kind: 'dictation' }] } as const;
      await one.run(async () => saveFlows(upsertFlow(await loadFlows(), flow)));
    },
    async (one) => {
      const id = pick(FLOWS);
      await removeIfThere(one, `flow ${id}`, async () =>
        saveFlows(removeFlow(await loadFlows(), id)),
      );
    },
    async (one) => {
      const phrase = pick(WORDS);
      if (`known ${phrase}` in (await holdings(one))) return;
      tell(one, `knows ${phrase}`);
      expected.set(`known ${phrase}`, true);
      await one.bridge.reader.setKnown(phrase, true);
    },
    async (one) => {
      const phrase = pick(WORDS);
      await removeIfThere(one, `known ${phrase}`, () => one.bridge.reader.setKnown(phrase, false));
    },
    async (one) => {
      const [ep, begin] = [pick(EPISODES), below(80_000_000)];
      // The furthest place counts, not the last one: after 700 a deed with 500 leaves 700
      // expected.
      expected.set(`kivSeen:${ep}`, Math.max(Number(expected.get(`kivSeen:${ep}`) ?? 0), begin));
      await one.request('STUDY_SAVE_SEEN', { ep, begin });
    },
    async (one) => {
      const report = { kind: 'wrong', platform: 'local', episodeId: 'b', title: '', begin: 0 };
      const index = below(100_000);
      expected.set(`report ${index}`, true);
      await one.request('STUDY_ADD_REPORT', { report: { ...report, index } });
    },
  ];

  const troubles: readonly ((one: Installation) => Promise<unknown>)[] = [
    async (one) => {
      tell(one, 'syncs');
      await one.request('SYNC_NOW');
    },
    async (one) => {
      const steps = 1 + below(60);
      tell(one, `is killed ${steps} steps into a sync`);
      one.interrupt(steps, one.kill);
      await one.request('SYNC_NOW');
      // A sync that takes fewer steps than drawn ends without the interruption, so the kill is
      // made up for here.
      one.kill();
    },
    async (one) => {
      const steps = 1 + below(60);
      const deed = pick(deeds);
      tell(one, `works on, ${steps} steps into a sync`);
      one.interrupt(steps, () => meanwhile.push(deed(one)));
      await one.request('SYNC_NOW');
      // Replaces an interruption that did not come about, so that its deed does not start in some
      // later sync.
      one.interrupt(Number.POSITIVE_INFINITY, () => {});
    },
    async (one) => {
      const fault = pick(FAULTS);
      tell(one, `syncs with ${JSON.stringify(fault)}`);
      const undo = services.faults.add({ ...fault, on: '/rest/v1/', times: 3, chance: 0.5 });
      await one.request('SYNC_NOW');
      // The first sync after a sign-in takes the account's settings over, whenever it succeeds.
      undo();
    },
    async (one) => {
      one.isOnline = !one.isOnline;
      tell(one, one.isOnline ? 'is online' : 'is offline');
    },
    async (one) => {
      const wipe = random.fraction() < 0.4;
      tell(one, wipe ? 'signs out and clears its data' : 'signs out during a sync');
      // Not awaited, so that the sign-out falls into the running sync. `expected` keeps its
      // entries also with `wipe`: what the user did must have reached the account before the
      // machine is cleared.
      void one.request('SYNC_NOW');
      await one.request('ACCOUNT_SIGN_OUT', { wipe });
    },
    async (one) => {
      const deed = pick(deeds);
      // Both do the same kind of deed, one after the other, but with draws of their own, so they
      // may or may not touch the same thing. The machine that was picked goes first.
      for (const each of one === both[0] ? both : both.toReversed()) {
        if (!(await isSignedIn(each))) return;
        await pass();
        await deed(each);
      }
      tell(one, 'syncs together with the other');
      // What began first can end last.
      const undo = services.faults.add({ on: /^POST .*items/, commitMs: 20 });
      await Promise.all(both.map((each) => each.start()));
      undo();
    },
  ];

  for (const one of both) await isSignedIn(one);
  await both[0].request('SYNC_LINES', { on: true });
  for (let step = 0; step < 30; step++) {
    await pass();
    const one = pick(both);
    if (!(await isSignedIn(one))) {
      one.isOnline = true;
      continue;
    }
    await pick(random.fraction() < 0.6 ? deeds : troubles)(one);
    await Promise.all(meanwhile.splice(0));
    await setImmediate(); // the pages hear of the changes before time goes on
  }

  services.faults.clear();
  for (const one of both) one.isOnline = true;
  const states: unknown[] = [];
  async function syncAll() {
    // Two turns in a row: B's first sync brings it what A sent, and A hears of B's changes only in
    // its second.
    for (const one of [...both, ...both]) {
      await pass();
      await isSignedIn(one);
      states.push(await one.request('SYNC_NOW'));
    }
  }
  await syncAll();
  await syncAll();
  const [first, second] = [await holdings(both[0]), await holdings(both[1])];
  // Looks at the first machine alone; a loss on the second shows up as a difference between the
  // two.
  const lost = [...expected].filter(([name, value]) => first[name] !== value);

  // Runs after both holdings were read, so it cannot disturb that comparison. It deletes on B and
  // looks on A, and has nothing to try when the word is not there.
  await removeIfThere(both[1], 'word 猫|', () => removeSavedWord('猫|'));
  await syncAll();
  const isBack = 'word 猫|' in (await holdings(both[0]));
  for (const one of both) one.remove();

  const problems = [
    ...(isDeepStrictEqual(first, second) ? [] : ['The two differ:', first, second]),
    ...lost.map(([name, value]) => `${name} is ${first[name]} in place of ${value}`),
    ...(isBack ? ['A deleted word is back'] : []),
  ];
  // The seed comes first because `SYNC_SEED` can play the same draws again; the story of deeds
  // follows the problems.
  return problems.length === 0
    ? []
    : [`Seed ${seed}`, ...problems.map((one) => JSON.stringify(one)), ...story];
}
