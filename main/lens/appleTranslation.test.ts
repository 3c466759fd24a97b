/*
 * Calls the `systemMt` channels as a page would, with a fake helper that gives back the record of
 * the row. Each row holds a call, the answer or error message that the page gets, and whether the
 * helper was asked. Calls with bad arguments or on an unusable machine have to be settled without
 * it.
 */
import type { WebContents } from 'electron';
import { expect, test, vi } from 'vitest';
import { createTestIpc } from '../bridge/testIpc';
import { addTrusted } from '../guards/ipcGuard';
import { registerSystemMt } from './appleTranslation';

/**
 * `addTrusted` listens for the end of the page through `once`, so the fake needs that method.
 */
const sender = { once: () => undefined } as unknown as WebContents;
addTrusted(sender);
const page = { sender, senderFrame: { url: 'app://ui/background/index.html' } };

/**
 * Rows spread one of these two and override what differs. `record` stays undefined where the
 * helper isn't reached.
 */
const usable = { isEnabled: true, isAsked: true, record: undefined as unknown };
const unusable = { ...usable, isEnabled: false };
const texts = ['猫', '犬'];

test.each([
  {
    ...usable,
    call: ['status', 'ja', 'zh-Hans'],
    record: { status: 'installed' },
    answer: 'installed',
  },
  {
    ...usable,
    call: ['status', 'ja', 'zh-Hans'],
    record: { status: 'soon' },
    answer: '小帮手没回状态',
  },
  { ...usable, call: ['status', 'ja', 'en_US'], answer: 'unsupported', isAsked: false },
  { ...unusable, call: ['status', 'ja', 'en'], answer: 'unsupported', isAsked: false },
  {
    ...usable,
    call: ['translate', texts, 'ja', 'en'],
    record: { ok: true, texts: ['cat', 'dog'] },
    answer: ['cat', 'dog'],
  },
  {
    ...usable,
    call: ['translate', texts, 'ja', 'en'],
    record: { ok: true, texts: ['cat'] },
    answer: 'Apple 翻译没翻出来',
  },
  { ...usable, call: ['translate', texts, 'ja', 'en'], record: { error: 'busy' }, answer: 'busy' },
  { ...usable, call: ['translate', '猫', 'ja', 'en'], answer: '参数不对', isAsked: false },
  {
    ...unusable,
    call: ['translate', texts, 'ja', 'en'],
    answer: '这台电脑用不了 Apple 翻译',
    isAsked: false,
  },
])('$call is answered by $answer', async ({ isEnabled, call, record, answer, isAsked }) => {
  const ipc = createTestIpc();
  const ask = vi.fn(async () => record);
  registerSystemMt({
    helper: { exists: () => true, ask },
    isEnabled,
    openExternal: async () => undefined,
    ask: async () => true,
    ipc: ipc.ipc,
  });
  const [name, ...args] = call;
  const asked = ipc.call(`systemMt:${name}`, page, ...args);
  // A failure is turned into its message, so one column can hold both answers and errors.
  expect(await asked.catch(({ message }: Error) => message)).toEqual(answer);
  // Exactly one call also shows that a failed answer isn't asked for again.
  expect(ask).toHaveBeenCalledTimes(isAsked ? 1 : 0);
});
