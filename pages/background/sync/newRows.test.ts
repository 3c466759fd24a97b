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

test('finds what came late, and otherwise reads nothing twice', async () => {
  const anonKey = services.deployment.backendAnonKey ?? '';
  const backend = { url: services.url, anonKey, fetch };
  const session = await createAuthClient(backend, Date.now).signIn(user.email, user.password);
  const token = session.access_token;
  const api = createSyncApi(backend);
  const reader = createNewRowsReader(api);

  let now = 1e12;
  let place: ReadingPlace = {
    cursor: null,
    kinds: [],
    completeTo: null,
    lookedBackFrom: null,
    lookedBackAt: 0,
  };
  const write = (key: string) => services.items.write(user.email, { kind: 'saved', key, value: 1 });
  async function readAfter(ms: number) {
    now += ms;
    services.clock.offsetMs += ms;
    const found = await reader.read(token, place, ['saved'], now);
    place = found.place;
    return found.rows.map(({ key }) => key);
  }

  for (let n = 0; n < 30; n++) write(`${n}`);
  expect(await readAfter(0)).toHaveLength(30);
  write('3');
  expect(await readAfter(1000)).toEqual(['3']);

  services.faults.add({ on: '/rest/v1/items', commitMs: 100 });
  const slow = api.push(token, session.user.id, [
    { kind: 'saved', key: 'late', value: 1, updated_at: new Date().toISOString(), deleted: false },
  ]);
  await expect.poll(() => services.requests.at(-1)?.fault?.commitMs).toBe(100);
  write('quick');
  expect(await readAfter(1000)).toEqual(['quick']);
  await slow;
  expect(await readAfter(1000)).toEqual([]);

  expect(await readAfter(2 * MINUTE_MS)).toContain('late');
  write('5');
  expect(await readAfter(2 * MINUTE_MS)).toEqual(['5']);
  expect(await readAfter(2 * MINUTE_MS)).toEqual([]);
});
