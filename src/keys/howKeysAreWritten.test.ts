/*
 * Checks both directions of the shortcut code: accelerators turned into the signs that macOS and
 * Windows users read, and key events turned back into accelerators. The tables pass the platform
 * themselves, while the Linux test stubs the global that tells it.
 */
import { expect, test, vi } from 'vitest';
import { revealInFolderLabel } from '../platform/systemWords';
import { acceleratorFromEvent, formatShortcut } from './howKeysAreWritten';

// The last row has its modifiers out of order and one of them twice; each system still shows each
// once, in its own order.
test.each([
  { accelerator: 'CmdOrCtrl+Shift+K', mac: '⇧⌘K', win: 'Ctrl+Shift+K' },
  { accelerator: 'Alt+Space', mac: '⌥空格', win: 'Alt+空格' },
  { accelerator: 'Super+Ctrl+ctrl+1', mac: '⌃⌘1', win: 'Win+Ctrl+1' },
])('shows $accelerator as $mac and $win', ({ accelerator, mac, win }) => {
  expect([formatShortcut(accelerator, 'mac'), formatShortcut(accelerator, 'win')]).toEqual([
    mac,
    win,
  ]);
});

test('Linux has the keys of Windows, and its own file managers', () => {
  vi.stubGlobal('tessaline', { platform: 'linux' });
  expect([formatShortcut('Mod+K'), revealInFolderLabel()]).toEqual(['Ctrl+K', '在文件夹中显示']);
  // Without this the stub would stay for the tests below.
  vi.unstubAllGlobals();
});

const none = { ctrlKey: false, altKey: false, shiftKey: false, metaKey: false };

test.each([
  { pressed: { code: 'KeyK' }, accelerator: null },
  { pressed: { code: 'KeyK', shiftKey: true, metaKey: true }, accelerator: 'Shift+Super+K' },
  { pressed: { code: 'Space', altKey: true, ctrlKey: true }, accelerator: 'Control+Alt+Space' },
  { pressed: { code: 'ShiftLeft', shiftKey: true }, accelerator: null },
])('reads $pressed as $accelerator', ({ pressed, accelerator }) => {
  expect(acceleratorFromEvent({ ...none, ...pressed }, 'win')).toBe(accelerator);
});
