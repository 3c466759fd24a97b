/*
 * Checks paging, broken answers, long keys and the stability of hashes, mostly through the real
 * client against a local service fixture. One service and one sign-in serve the whole file, so
 * items written by one test remain for the next. Tests that pass their own `fetch` can change data
 * between two pages or answer without reaching the service.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createServices, type Services } from '../../../fixtures/services';
import { createAuthClient } from '../account/authClient';
import { createSyncApi } from './syncApi';
import { syncHash } from './syncHash';

const user = { email: 'anna@example.com', password: 'password' };

let services: Services;
let token: string;
beforeAll(async () => {
  services = await createServices();
  services.users.add(user);
  ({ access_token: token } = await createAuthClient(backend(), Date.now).signIn(
    user.email,
    user.password,
  ));
});
afterAll(() => services.close());

const backend = (request: typeof fetch = fetch) => ({
  url: services.url,
  anonKey: services.deployment.backendAnonKey ?? '',
  fetch: request,
});

test('finds every item, also while others change them', async () => {
  for (let n = 0; n < 2500; n++) {
    services.items.write(user.email, { kind: 'known', key: `${n}`, value: n });
  }
  let pages = 0;
  const api = createSyncApi(
    backend(async (...request) => {
      // Another device changes the first items, which then stand at the end.
      for (let n = 0; n < 5; n++) {
        // Before the second request this rewrites keys 5 to 9, before the third 10 to 14, all of
        // which the first page already held.
        const key = `${pages * 5 + n}`;
        if (pages > 0) services.items.write(user.email, { kind: 'known', key, value: 'new' });
      }
      pages++;
      return fetch(...request);
    }),
  );
  const rows = await api.pull(token, null, ['known']);
  expect(new Set(rows.map(({ key }) => key)).size).toBe(2500);
  // The row count must match the distinct keys: a rewritten item that is read twice replaces its
  // earlier row.
  expect([rows.length, pages]).toEqual([2500, 3]);
});

test('ends when every page is the first one again', async () => {
  const page = Array.from({ length: 1000 }, (_, n) => {
    const at = new Date(n).toISOString();
    return { kind: 'known', key: `${n}`, value: n, updated_at: at, deleted: false, synced_at: at };
  });
  const pull = (pages: unknown[][]) =>
    createSyncApi(backend(async () => Response.json(pages.shift() ?? page))).pull(token, null, []);
  // With no pages queued each request gets the same full page, so the second one brings nothing
  // new and the pull fails.
  await expect(pull([])).rejects.toMatchObject({ status: 500 });
  // A short page of known rows is a normal end, and its repeated row isn't counted twice.
  expect(await pull([page, page.slice(-1)])).toHaveLength(1000);
});

test('an answer that is no list, or not all of one, tells nothing of the account', async () => {
  // The first body fails to parse; the others parse or default to something that is no array. All
  // come with status 200.
  for (const body of ['[{"kind":"known",', '{}', 'null', '']) {
    const pull = createSyncApi(backend(async () => new Response(body))).pull(token, null, []);
    await expect(pull).rejects.toMatchObject({ status: 500 });
  }
});

test('asks for items whose keys are long', async () => {
  // Encoded, each key takes about 627 characters, so the limit of 4000 puts six in a request and
  // the 60 keys need ten. The quotes and backslashes also test the escaping.
  const keys = Array.from({ length: 60 }, (_, n) => `https://a.example/${'犬"\\'.repeat(40)}${n}`);
  for (const key of keys)
    services.items.write(user.email, { kind: 'reader_progress', key, value: {} });
  const refs = keys.map((key) => ({ kind: 'reader_progress', key }));
  const found = await createSyncApi(backend()).fetch(token, refs);
  expect(found.map(({ key }) => key).sort()).toEqual(keys.sort());
});

test('hashes stay as they are stored, whatever the order of members', () => {
  // The literal is pinned because stored hashes are compared with fresh ones: another result would
  // make unchanged items look changed.
  expect(syncHash({ b: [1, null, undefined], a: '犬', c: undefined })).toBe('1fcyqonmqq0.27');
  expect(syncHash({ a: '犬', b: [1, null] })).toBe(syncHash({ b: [1, null], a: '犬' }));
});
