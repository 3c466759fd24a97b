/*
 * Runs the lens without Electron. Two tests feed raw helper records straight to the readers; the
 * others build a lens with `setUp`, which supplies fake window, screen, permissions, helper and
 * IPC and lets a test replace the ones it is about. Shortcut actions are called on `lens` and
 * their messages gather in `shown`, while page requests go through `call` with a sender built by
 * `from`.
 */
import { existsSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import type { BrowserWindow, WebContents } from 'electron';
import { beforeEach, expect, test, vi } from 'vitest';
import type { LensShow } from '../../src/bridge/channels/lens';
import { createTestIpc } from '../bridge/testIpc';
import { addTrusted } from '../guards/ipcGuard';
import { readOcrLines, readSelection } from './helperRecords';
import { createLens, type LensDeps } from './lens';

/**
 * Both pages are registered as trusted. When `otherPage` is refused below, the cause is therefore
 * the comparison with the application window's own page, not the trust check.
 */
const page = { once: () => undefined } as unknown as WebContents;
const otherPage = { once: () => undefined } as unknown as WebContents;
for (const own of [page, otherPage]) addTrusted(own);
const from = (sender: WebContents) => ({ sender, senderFrame: { url: 'app://ui/ui/index.html' } });

const application = {
  webContents: page,
  getContentBounds: () => ({ x: 100, y: 50, width: 1200, height: 800 }),
} as unknown as BrowserWindow;
/**
 * Two displays side by side. The one on the left has negative coordinates, so rounding and the
 * choice of display are tested across the border at x = 0.
 */
const LEFT = { x: -800, y: 0, width: 800, height: 600 };
const RIGHT = { x: 0, y: 25, width: 1440, height: 875 };

/**
 * By default the system is enabled, both permissions are granted, the helper finds an empty
 * selection and the pointer stands on the left display.
 */
function setUp(changes: Partial<LensDeps> = {}) {
  const shown: LensShow[] = [];
  const { ipc, call } = createTestIpc();
  const lens = createLens({
    window: () => application,
    // The channel name is dropped, so `shown` holds just the payloads in the order they were sent.
    tellApp: (_channel, ...args) => void shown.push(...(args as unknown as LensShow[])),
    helper: { exists: () => true, ask: async () => ({ ok: true, text: '' }) },
    screen: {
      getCursorScreenPoint: () => ({ x: -10, y: 300 }),
      getDisplayNearestPoint: ({ x }) => ({ workArea: x < 0 ? LEFT : RIGHT }) as never,
    },
    systemPreferences: {
      isTrustedAccessibilityClient: () => true,
      getMediaAccessStatus: () => 'granted',
    },
    askScreen: async () => undefined,
    openExternal: async () => undefined,
    ask: async () => false,
    isEnabled: true,
    isQuiet: false,
    ipc,
    ...changes,
  });
  return { lens, shown, call };
}

beforeEach(() => void vi.spyOn(console, 'warn').mockReturnValue());

const kanji = (count: number) => '字'.repeat(count);

// Rows without `kind` expect 'picked'. In the last row the character after 1999 others takes two
// UTF-16 units, 2000 and 2001: cutting at 2000 would split it, so it goes entirely and 1999
// remain. Its negative width makes the place unusable, but the text is kept.
test.each([
  { record: undefined, kind: 'failed' },
  { record: { ok: false, error: 'accessibility' }, kind: 'denied' },
  { record: { ok: true, text: '猫', trusted: false }, kind: 'denied' },
  { record: { ok: false, error: 'no window' }, kind: 'failed' },
  { record: { ok: true, text: ' \u00a0\r\n' }, kind: 'nothing' },
  {
    record: { ok: true, text: ' 猫\r\n犬\r\u00ad鳥 ' },
    pick: { text: '猫\n犬\n鳥', truncated: false },
  },
  { record: { ok: true, text: kanji(2000) }, pick: { text: kanji(2000), truncated: false } },
  {
    record: { ok: true, text: `${kanji(1999)}𠮟る`, rect: { x: 1, y: 2, width: -3, height: 4 } },
    pick: { text: kanji(1999), truncated: true, rect: null },
  },
])('reads what the helper found selected, case %#', ({ record, kind = 'picked', pick }) => {
  expect(readSelection(record)).toMatchObject({ kind, ...(pick && { pick }) });
});

test('recognised lines without text or place are dropped', () => {
  // Values are forced into 0 to 1: x -0.1 becomes 0, the string '0.5' becomes a number, and width
  // 2 becomes 1. A missing confidence counts as 1.
  const box = { x: -0.1, y: '0.5', width: 2, height: 0 };
  const lines = [{ ...box, text: '猫' }, { ...box, text: ' ' }, { text: '犬' }, '鳥'];
  expect(readOcrLines({ ok: true, lines })).toEqual([
    { text: '猫', x: 0, y: 0.5, width: 1, height: 0, confidence: 1 },
  ]);
  // An empty list is a valid result, a picture without text. A record without `ok` gives null,
  // which the lens reports as a failure.
  expect([readOcrLines({ ok: true, lines: [] }), readOcrLines({ lines })]).toEqual([[], null]);
});

// A selection 0 wide but 20 high still has a place. With both sides 0 the anchor comes from the
// pointer at (-10, 300), 10 higher up.
test.each([
  { rect: { x: 40, y: 60, width: 0, height: 20 }, area: RIGHT },
  // A place without a size says nothing: the pointer does.
  {
    rect: { x: 40, y: 60, width: 0, height: 0 },
    anchor: { x: -10, y: 290, width: 1, height: 20 },
    area: LEFT,
  },
])('the lens opens beside the selection, on its display', async ({ rect, anchor = rect, area }) => {
  const ask = vi.fn(async () => ({ ok: true, text: '猫', rect }));
  const { lens, shown } = setUp({ helper: { exists: () => true, ask } });
  // A second press while the first one is still at work is forgotten.
  await Promise.all([lens.pick(), lens.pick(), lens.snip()]);
  expect(shown).toEqual([{ mode: 'pick', pick: expect.anything(), anchor, area }]);
  await lens.snip();
  expect(shown[1]).toEqual({ mode: 'snip', area: LEFT });
});

test('a helper that fails ends in a lens without text, and the next press works', async () => {
  const ask = vi.fn().mockRejectedValueOnce(new Error('crashed'));
  const { lens, shown } = setUp({ helper: { exists: () => true, ask } });
  await lens.pick();
  ask.mockResolvedValueOnce({ ok: true, text: '猫' });
  await lens.pick();
  expect(shown).toMatchObject([{ pick: null }, { pick: { text: '猫' } }]);
});

test('reads the text in a region, however it was drawn, and keeps no picture', async () => {
  let picture = '';
  // Answers ok just when the picture is on disk at that moment, so the test fails if the folder is
  // removed before the helper has read it.
  const ask = vi.fn(async () => ({ ok: existsSync(picture), lines: [] }));
  const capture = vi.fn(async (_region: unknown, file: string) => {
    picture = file;
    writeFileSync(file, 'png');
  });
  const { call } = setUp({ capture, helper: { exists: () => true, ask } });
  const read = (region: unknown, sender = page) => call('lens:ocr', from(sender), region);

  // The box is drawn from its lower right corner: 17.8 - 7.6 = 10.2 rounds to 10, the other edge
  // 17.8 to 18, which leaves a width of 8.
  const region = { x: 10, y: 100, width: 8, height: 50 };
  const drawn = { x: 17.8, y: 150, width: -7.6, height: -50 };
  expect(await read(drawn)).toEqual({ ok: true, lines: [], region });
  // The answer does not wait for the folder's removal, hence the polling.
  await vi.waitFor(() => expect(existsSync(dirname(picture))).toBe(false));
  expect(await read({ ...drawn, width: 7 })).toEqual({ ok: false, reason: '框得太小了' });
  expect(await read({ x: 1 })).toEqual({ ok: false, reason: '框的位置不对' });
  capture.mockRejectedValueOnce(new Error('no display'));
  expect(await read(drawn)).toEqual({ ok: false, reason: '认字没成功' });
  await expect(read(drawn, otherPage)).rejects.toThrow('lens: 来源不受信任');
  // One capture succeeded and one was rejected. The small box, the malformed one and the foreign
  // page were turned away before capturing.
  expect(capture).toHaveBeenCalledTimes(2);
});

test('only the application page on macOS learns where its fields stand', async () => {
  const field = { x: 10.4, y: 20, width: 0.2, height: 30 };
  const { call } = setUp();
  // The content starts at (100, 50), so 10.4 lands on 110, and the width 0.2 is raised to 1. The
  // refused callers get null here, not a rejection.
  expect([
    await call('lens:typed', from(page), field),
    await call('lens:typed', from(page), { ...field, x: Number.NaN }),
    await call('lens:typed', from(otherPage), field),
    await setUp({ isEnabled: false }).call('lens:typed', from(page), field),
  ]).toEqual([{ anchor: { x: 110, y: 70, width: 1, height: 30 }, area: RIGHT }, null, null, null]);
});
