import { afterAll, beforeAll, expect, test } from 'vitest';
import { createServices, type Services } from '../fixtures/services';
import { listSavedWords, saveWord } from '../src/saved';
import { createInstallation, type Installation, shareGlobals } from './support/installation';

const EMAIL = 'anna@example.com';
const PASSWORD = 'password';

let services: Services;
let installations: Installation[] = [];
beforeAll(async () => {
  services = await createServices({ seed: '1' });
  services.users.add({ email: EMAIL, password: PASSWORD });
  shareGlobals();
});
afterAll(async () => {
  for (const one of installations) one.remove();
  await services.close();
});

async function install() {
  const one = createInstallation(
    { url: services.url, anonKey: services.deployment.backendAnonKey ?? '', fetch },
    () => services.clock.offsetMs,
  );
  installations = [...installations, one];
  one.start();
  await one.request('ACCOUNT_SIGN_IN', { email: EMAIL, password: PASSWORD });
  return one;
}

test('a word reaches the other installation, and its sentence stays', async () => {
  const [first, second] = [await install(), await install()];
  await first.run(() => saveWord({ lemma: '猫', reading: 'ねこ', sentence: '猫だ' }));
  await first.request('SYNC_NOW');
  await second.request('SYNC_NOW');
  const words = await second.run(() => listSavedWords());
  expect(words.map(({ id, sentence }) => [id, sentence])).toEqual([['猫|ねこ', undefined]]);
  expect(services.requests.some(({ body }) => body.includes('猫だ'))).toBe(false);
});
