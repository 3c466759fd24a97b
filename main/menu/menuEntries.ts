/*
 * Describes the application menu as plain data for Electron to build. A few small helpers make the
 * items: commands send their id to the application page, roles are carried out by Electron, and
 * check marks mirror the view that was handed in. The same submenus are then arranged in one of
 * two shapes, for the Mac or for Windows. Nothing is stored here, so a changed view needs a new
 * template.
 */
import type { BaseWindow, MenuItemConstructorOptions } from 'electron';
import { APP_KEYS } from '../../src/keys/appKeys';
import { usualKeysOf } from '../../src/keys/whatGlobalKeysDo';
import { miniPlayerLabel } from '../../src/platform/systemWords';
import { MENU_SPEEDS, REPEAT_COUNTS } from '../../src/settings/choices/speedAndRepeat';
import { mt, mtPlay } from '../uiLang';

/** What the menu mirrors of the application page. */
export interface MenuView {
  /** What is studied plays. */
  readonly playing: boolean;
  readonly layout: 'list' | 'grid';
  readonly repeat: boolean;
  readonly color: 'system' | 'dark';
}

/**
 * What clicks set off outside the menu. The template only calls these and never waits for a
 * result.
 */
export interface MenuActions {
  /** The application page carries out the command. */
  readonly send: (id: string) => void;
  readonly openSite: () => void;
  readonly writeFeedback: () => void;
  /** Only packaged builds can be updated. */
  readonly checkForUpdates: (() => void) | null;
  /** Only Windows has no panel of its own for it. */
  readonly showAbout: () => void;
}

type Item = MenuItemConstructorOptions;

/**
 * Widened so that any command id can be looked up. One without a key gives undefined, and its item
 * then shows no shortcut.
 */
const KEYS: Readonly<Record<string, string | undefined>> = APP_KEYS;

const LINE: Item = { type: 'separator' };

/** The whole menu; on Windows it is one list, which the page's own button opens. */
export function menuTemplate(
  system: 'mac' | 'win',
  view: MenuView,
  actions: MenuActions,
): readonly Item[] {
  // The id serves twice: the page receives it on a click, and the enabled states that the page
  // reports find their item by it. A key such as "Ctrl+F" is registered, while "F" alone is only
  // shown. Leaving out the third argument, or passing undefined, takes the key from the table.
  const command = (label: string, id: string, accelerator = KEYS[id]): Item => ({
    id,
    label: mt(label),
    click: () => actions.send(id),
    // The page hears single keys itself.
    ...(accelerator && { accelerator, registerAccelerator: accelerator.includes('+') }),
  });
  /** The mark changes only when the page reports it. */
  const check = (item: Item, isOn: boolean): Item => ({
    ...item,
    type: 'checkbox',
    checked: isOn,
    // Electron has already flipped the mark when this runs, so it is set back. With repeat off, a
    // click leaves it unmarked until the page reports repeat as on and the menu is built again.
    click(clicked) {
      clicked.checked = isOn;
      actions.send(item.id ?? '');
    },
  });
  // Such an item has no id, so reports of the page can't enable or disable it. The label replaces
  // the one that Electron would choose.
  const role = (label: string, name: NonNullable<Item['role']>): Item => ({
    role: name,
    label: mt(label),
  });
  // Copied, because Electron's type asks for a list that may be changed.
  const menu = (label: string, items: readonly Item[]): Item => ({
    label: mt(label),
    submenu: [...items],
  });

  const file = menu('文件', [
    command('添加订阅…', 'add-feed'),
    command('打开本地文件…', 'open-files'),
    command('打开文件夹…', 'open-folder'),
    LINE,
    command('导入 OPML…', 'import-opml'),
    command('导出 OPML…', 'export-opml'),
    LINE,
    command('搜索…', 'search'),
    command('全部标为已读', 'mark-all-read'),
    command('刷新订阅', 'refresh-feeds'),
    LINE,
    role('关闭窗口', 'close'),
  ]);
  const edit = menu('编辑', [
    role('撤销', 'undo'),
    role('重做', 'redo'),
    LINE,
    role('剪切', 'cut'),
    role('拷贝', 'copy'),
    role('粘贴', 'paste'),
    role('全选', 'selectAll'),
    LINE,
    command('查找…', 'find'),
  ]);
  // The layout has two possible values and so has the colour, so exactly one item of each pair is
  // marked.
  const show = menu('显示', [
    check(command('列表视图', 'view-list'), view.layout === 'list'),
    check(command('瀑布流视图', 'view-grid'), view.layout === 'grid'),
    LINE,
    command('显示侧栏', 'toggle-sidebar'),
    command('讲解', 'explain'),
    command('影院模式', 'cinema'),
    LINE,
    command('遮住中文', 'maskSecondary'),
    command('外观…', 'appearance'),
    menu('播放页颜色', [
      check(command('跟随系统', 'color:system'), view.color === 'system'),
      check(command('一直深色', 'color:dark'), view.color === 'dark'),
    ]),
    command('后退', 'back'),
    LINE,
    role('进入全屏幕', 'togglefullscreen'),
  ]);
  // The first item keeps the id and key of "play" but takes its label from the playing state.
  // Counts and speeds travel inside the id: a speed of 1.5 would give the label "1.5×" and the
  // command "speed:1.5".
  const play = menu('播放', [
    { ...command('', 'play'), label: mtPlay(view.playing) },
    command('重听这句', 'replay'),
    command('上一句', 'prev'),
    command('下一句', 'next'),
    LINE,
    check(command('复读', 'repeat'), view.repeat),
    menu(
      '复读遍数',
      REPEAT_COUNTS.map((count) =>
        command(count === 'loop' ? '一直' : `${count} 遍`, `reps:${count}`),
      ),
    ),
    command('每句结束自动暂停', 'autoPause'),
    menu(
      '语速',
      MENU_SPEEDS.map((speed) => command(`${speed}×`, `speed:${speed}`)),
    ),
    LINE,
    command('收藏这句', 'saveLine'),
  ]);
  const learn = menu('学习', [
    command('学习流', 'flow'),
    command('练习', 'practice'),
    command('听写', 'dictation'),
    command('跟读', 'shadow'),
    LINE,
    command('本集口语点', 'book'),
    command('收藏', 'saved'),
  ]);
  // On the Mac the role marks this as the system's help menu; label and entries are the same for
  // both.
  const help: Item = {
    ...(system === 'mac' && { role: 'help' }),
    ...menu('帮助', [
      command('快捷键一览', 'keys-help'),
      { label: mt('Tessaline 帮助'), click: actions.openSite },
      { label: mt('反馈问题…'), click: actions.writeFeedback },
    ]),
  };
  const settings = [command('设置…', 'settings'), command('账号与同步…', 'account')];
  // Its mark isn't part of the view. The code that installs the menu sets it from the reported
  // "tray" state, which for this id means marked, not enabled.
  const tray: Item = {
    ...command(miniPlayerLabel(system), 'tray'),
    type: 'checkbox',
    // The state isn't known here, so the flip that Electron made is undone by flipping once more.
    click(clicked) {
      clicked.checked = !clicked.checked;
      actions.send('tray');
    },
  };
  // The key of the global subtitles is passed in, since it comes from the global keys and not from
  // the table of the application.
  const away = [
    command('学习面板拆成独立窗口', 'panel-out'),
    command('全局字幕', 'global', usualKeysOf('global')),
    tray,
  ];
  // Without an update check the item stays visible but disabled.
  const update: Item = {
    label: mt('检查更新…'),
    enabled: actions.checkForUpdates !== null,
    click: () => actions.checkForUpdates?.(),
  };
  const menus = [file, edit, show, play, learn];

  if (system === 'mac') {
    return [
      {
        label: 'Tessaline',
        submenu: [
          role('关于 Tessaline', 'about'),
          update,
          LINE,
          ...settings,
          LINE,
          role('隐藏 Tessaline', 'hide'),
          role('退出 Tessaline', 'quit'),
        ],
      },
      ...menus,
      menu('窗口', [
        role('最小化', 'minimize'),
        role('缩放', 'zoom'),
        LINE,
        ...away,
        LINE,
        role('前置全部窗口', 'front'),
      ]),
      help,
    ];
  }
  // Opened as one list, the menu has no application submenu, so settings, update, about and quit
  // stand at the top level between separators.
  return [
    ...menus,
    menu('窗口', [
      role('最小化', 'minimize'),
      { label: mt('最大化'), click: (_item, window) => maximize(window) },
      LINE,
      ...away,
    ]),
    help,
    LINE,
    ...settings,
    update,
    { label: mt('关于 Tessaline'), click: actions.showAbout },
    LINE,
    role('退出 Tessaline', 'quit'),
  ];
}

/**
 * Switches between maximized and restored. Electron may pass no window, and then neither branch
 * does anything.
 */
function maximize(window: BaseWindow | undefined) {
  if (window?.isMaximized()) window.unmaximize();
  else window?.maximize();
}
