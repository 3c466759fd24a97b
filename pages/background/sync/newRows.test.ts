/*
 * Runs the reader of new rows against a test server and checks which keys each reading returns.
 * The steps share one `place` and build on each other, so their order matters.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createServices, type Services } from '../../../fixtures/services';
import { createAuthClient } from '../account/authClient';
import { createNewRowsReader, type ReadingPlace } from './newRows';
import { createSyncApi } from './syncApi';

const MINUTE_MS = 60_000;
const user = { email: 'anna@example.com', password: 'password' };

let services: Services;
beforeAll(async () => {
  services = await createServices();
  services.users.add(user);
});
afterAll(() => services.close());

test('finds what came late, and reads nothing a third time', async () => {
  const anonKey = services.deployment.backendAnonKey ?? '';
  const backend = { url: services.url, anonKey, fetch };
  const session = await createAuthClient(backend, Date.now).signIn(user.email, user.password);
  const token = session.access_token;
  const api = createSyncApi(backend);
  // The reader's clock is a plain number that starts apart from the server's. Only the steps
  // between readings have to agree.
  let now = 1e12;
  const reader = createNewRowsReader(api, () => now);

  let place: ReadingPlace = {
    cursor: null,
    kinds: [],
    completeTo: null,
    lookedBackFrom: null,
    lookedBackAt: 0,
  };
  const write = (key: string) => services.items.write(user.email, { kind: 'saved', key, value: 1 });
  // Moves both clocks by the same time, reads, and keeps the new place for the next call. Steps
  // under a minute read on from the cursor; longer ones look back.
  async function readAfter(ms: number) {
    now += ms;
    services.clock.offsetMs += ms;
    const found = await reader.read(token, place, ['saved']);
    place = found.place;
    return found.rows.map(({ key }) => key);
  }

  for (let n = 0; n < 30; n++) write(`${n}`);
  expect(await readAfter(0)).toHaveLength(30);
  write('3');
  expect(await readAfter(1000)).toEqual(['3']);

  // Two machines send the same item. What the first one sent gets its time first and stands last.
  services.faults.add({ on: '/rest/v1/items', commitMs: 100 });
  const updated_at = new Date(Date.now() + MINUTE_MS).toISOString();
  const slow = api.push(token, session.user.id, [
    { kind: 'saved', key: '5', value: 'first', updated_at, deleted: false },
  ]);
  // Waits until the server holds the slow request, so that the write below surely comes second.
  await expect.poll(() => services.requests.at(-1)?.fault?.commitMs).toBe(100);
  write('5');
  expect(await readAfter(1000)).toEqual(['5']);
  await slow;
  // The slow row is visible now, but its time lies behind the cursor, so a short step misses it.
  // The look back two minutes later finds it.
  expect(await readAfter(1000)).toEqual([]);
  expect(await readAfter(2 * MINUTE_MS)).toContain('5');

  write('6');
  expect(await readAfter(2 * MINUTE_MS)).toContain('6');
  // The look before found 6 as new and left `completeTo` ahead of it, so it comes once more. This
  // look moves `completeTo` up to 6, and the next one returns nothing.
  expect(await readAfter(2 * MINUTE_MS)).toEqual(['6']);
  expect(await readAfter(2 * MINUTE_MS)).toEqual([]);
});
