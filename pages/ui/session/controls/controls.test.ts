/*
 * Runs the learner's controls against a study session with a fake player and fake storage. A table
 * drives emitted commands and checks the notice, the stored settings and the settings on display.
 * Three longer tests follow the playing speed through account changes, the rollback of a failed
 * save, and the two answers of the sign-in gate. Timers are faked throughout, so asynchronous work
 * moves on when a test awaits it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DEFAULT_SETTINGS, type StoredSettings } from '../../../../src/settings/allDefaults';
import type { StudyCommands } from '../screens/commands';
import { cuesAt } from '../testing/fakePlayer';
import { episodeOf, openStudy } from '../testing/openStudy';

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * Advancing by zero milliseconds still lets pending promise callbacks run, which is enough for a
 * save or a request to finish.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);

interface Row {
  readonly settings?: StoredSettings;
  readonly does: (emit: StudyCommands) => void;
  readonly says: string;
  readonly saves: StoredSettings;
}

test.each<Row>([
  {
    settings: { repeat: true, repeatCount: 3 },
    does: (emit) => emit.control('autoPause'),
    says: '自动暂停：开 · 读满 3 遍停下',
    saves: { autoPause: true },
  },
  {
    settings: { repeatCount: 'loop' },
    does: (emit) => emit.control('repeat'),
    says: '复读：一直循环',
    saves: { repeat: true },
  },
  {
    does: (emit) => emit.repeatCount(5),
    says: '复读 ×5 · 读完接着放',
    saves: { repeat: true, repeatCount: 5 },
  },
  {
    does: (emit) => emit.speed(1.25, true),
    says: '语速 1.25×',
    saves: { speed: 1.25 },
  },
])('says "$says" and keeps it', async ({ settings = {}, does, says, saves }) => {
  const { host, store, local, show } = await openStudy({ settings });
  show(episodeOf('film', cuesAt([0, 1000])));
  does(host.emit);
  // The notice is checked before settling because it appears in the same turn as the command,
  // while the stored value needs the await below.
  expect(store.get().flashText).toBe(says);
  await settle();
  expect((await local.get('settings')).settings).toMatchObject(saves);
  expect(store.get().display.settings).toMatchObject(saves);
});

test('plays at the chosen speed while the study is on', async () => {
  const { host, player, show, local, session } = await openStudy({ settings: { speed: 1.5 } });
  // It may have no lines at all.
  const rates = [player.rate()];
  show(episodeOf('film', cuesAt([0, 1000])));
  host.emit.speed(2, false);
  rates.push(player.rate());
  await local.set({ accountStatus: null });
  rates.push(player.rate());
  await local.set({ accountStatus: { state: 'signed-in' } });
  rates.push(player.rate());
  await session.stop();
  // In order: 1.5 stored, 2 as a preview, 1 without an account status, 1.5 again because the
  // preview was never saved, and 1 once the session has stopped.
  expect([...rates, player.rate()]).toEqual([1.5, 2, 1, 1.5, 1]);
});

test('settings that cannot be kept are taken back', async () => {
  const { host, store, local, show } = await openStudy();
  show(episodeOf('film', cuesAt([0, 1000])));
  // Replaced after the study has opened, so the failure hits the save under test and not the
  // setup.
  local.set = async () => {
    throw new Error('disk full');
  };
  host.emit.barHeight(4, true);
  // The new height shows at once, before the write has failed; after settling the default is back.
  expect(store.get().display.settings?.fontVw).toBe(4);
  await settle();
  expect(store.get()).toMatchObject({
    flashText: '设置没写进存储',
    display: { settings: { fontVw: DEFAULT_SETTINGS.fontVw } },
  });
});

test('leads to the account, and asks the server again where it was out of reach', async () => {
  const { host, store, asked, show, local, answers } = await openStudy({
    stored: { accountStatus: { state: 'expired' } },
  });
  show(episodeOf('film', cuesAt([0, 1000])));
  host.emit.gate();
  expect(asked.at(-1)).toEqual({ type: 'OPEN_PAGE', page: 'account' });
  await local.set({ accountStatus: { state: 'unverified' } });
  answers.ACCOUNT_RECHECK = () => ({ state: 'unverified' });
  host.emit.gate();
  await settle();
  expect(store.get().flashText).toBe('还是连不上 Tessaline 的服务器，稍后再试');
});
