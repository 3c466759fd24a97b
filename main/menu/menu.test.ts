/*
 * Drives the installed application menu as a user and the page would: tests click items, report
 * page states and read the menu back. The menu module keeps its view and enabled states between
 * tests; only the menu and the recorded calls are new for each.
 */
import { Menu } from 'electron';
import { beforeEach, expect, test, vi } from 'vitest';
import { installMenu, menuColor, setMenuEnabled } from '.';

const send = vi.fn();
const actions = { send, openSite() {}, writeFeedback() {}, checkForUpdates: null, showAbout() {} };
/**
 * Looked up at each use, because a changed view replaces the whole menu with its items.
 */
const item = (id: string) => {
  const found = Menu.getApplicationMenu()?.getMenuItemById(id);
  if (!found) throw new Error(`No item "${id}"`);
  return found;
};
const labels = () => Menu.getApplicationMenu()?.items.map(({ label }) => label);

// Any platform but win32 gets the Mac shape, so "linux" stands for it here.
beforeEach(() => {
  send.mockClear();
  installMenu('linux', actions);
});

test('commands reach the page only while it says that they can act', () => {
  // Only a strict true enables: the 1 leaves "refresh-feeds" disabled, and its click sends
  // nothing.
  setMenuEnabled({ back: true, 'refresh-feeds': 1 });
  for (const id of ['back', 'refresh-feeds']) item(id).click();
  expect(send.mock.calls).toEqual([['back']]);
});

test('marks and labels follow the page, not the click', () => {
  item('repeat').click();
  expect([item('repeat').checked, send.mock.calls]).toEqual([false, [['repeat']]]);
  setMenuEnabled({ back: false, view: { playing: true, repeat: true, color: 'dark' } });
  expect([item('repeat').checked, item('play').label, menuColor()]).toEqual([true, '暂停', 'dark']);
  expect(item('back').enabled).toBe(false);
  // An empty view puts every mirrored value back to its default.
  setMenuEnabled({ view: {} });
  expect([item('play').label, menuColor()]).toEqual(['播放', 'system']);
});

test('each system gets the menu in its own shape', () => {
  const menus = ['文件', '编辑', '显示', '播放', '学习'];
  expect(labels()).toEqual(['Tessaline', ...menus, '窗口', '帮助']);
  installMenu('win32', actions);
  expect(labels()).toEqual([
    ...[...menus, '窗口', '帮助', ''],
    ...['设置…', '账号与同步…', '检查更新…', '关于 Tessaline', '', '退出 Tessaline'],
  ]);
});
