import { Menu } from 'electron';
import { beforeEach, expect, test, vi } from 'vitest';
import { bindGlobalKeys } from './bindGlobalKeys';
import { trayMenu } from './trayMenu';

const fire = vi.fn();
const open = vi.fn();

beforeEach(() => void fire.mockClear());

test('a shortcut that cannot be taken is told, and the others work', () => {
  const pressed = new Map<string, () => void>();
  const system = {
    unregisterAll: () => pressed.clear(),
    register(keys: string, run: () => void) {
      // The two ways to fail, a throw and a false answer, must both end up in the returned list.
      if (keys === 'nonsense') throw new TypeError('Not an accelerator');
      if (keys === 'held elsewhere') return false;
      pressed.set(keys, run);
      return true;
    },
  };
  const table = [
    { id: 'play', keys: 'Control+Alt+Space' },
    { id: 'replay', keys: 'Control+Alt+S' },
    { id: 'next', keys: 'Control+Alt+D' },
  ] as const;
  const bind = (global: boolean, keys: Record<string, string>) =>
    bindGlobalKeys(system, { global, keys }, table, fire);

  expect(bind(true, { play: 'held elsewhere', next: 'nonsense' })).toEqual(['play', 'next']);
  // Binding again must first let go of the old keys. `play` and `next` have no keys of their own
  // here and fall back to the table.
  expect(bind(true, { replay: 'Alt+R' })).toEqual([]);
  expect([...pressed.keys()]).toEqual(['Control+Alt+Space', 'Alt+R', 'Control+Alt+D']);
  pressed.get('Alt+R')?.();
  expect(fire.mock.calls).toEqual([['replay']]);
  expect([bind(false, {}), pressed.size]).toEqual([[], 0]);
});

test('the tray shows the studied line, cut to its width, with the commands for it', () => {
  const shown = {
    title: 'あ'.repeat(40),
    line: 'い'.repeat(41),
    zh: '',
    playing: true,
    saved: true,
  };
  // The title has 40 characters and stays whole; the line has 41 and loses its last to the
  // ellipsis.
  const { items } = Menu.buildFromTemplate(trayMenu(shown, { fire, open }));
  expect(items.map(({ label }) => label)).toEqual([
    ...['あ'.repeat(40), `${'い'.repeat(40)}…`, ''],
    ...['暂停', '重听这句', '上一句', '下一句', '已收藏', '全局字幕', '', '打开 Tessaline'],
  ]);
  for (const item of items) item.click();
  // Title, line and separators fire nothing when clicked.
  expect(fire.mock.calls.flat()).toEqual(['play', 'replay', 'prev', 'next', 'saveLine', 'global']);
  expect(open).toHaveBeenCalledOnce();
});
