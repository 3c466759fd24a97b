/*
 * Turns the studied sentence into the template of the tray's context menu. Grey entries show the
 * title and the sentence, and the commands below them pass their id to `actions.fire`. Nothing is
 * kept between calls.
 */
import type { MenuItemConstructorOptions } from 'electron';
import type { TrayState } from '../../src/bridge/channels/app';
import type { GlobalKeyId } from '../../src/keys/whatGlobalKeysDo';
import { mt, mtPlay } from '../uiLang';

type Item = MenuItemConstructorOptions;

const LINE_MAX = 40;
const LINE: Item = { type: 'separator' };

/**
 * 41 characters become the first 40 and an ellipsis.
 */
const cut = (text: string) => (text.length > LINE_MAX ? `${text.slice(0, LINE_MAX)}…` : text);

/** The studied line with the commands for it. */
export function trayMenu(
  state: TrayState | null,
  actions: { readonly fire: (id: GlobalKeyId) => void; readonly open: () => void },
  isWindows = false,
): Item[] {
  // Callers cut before this doubles the ampersands, so a pair is never split and `Q&A` counts as
  // three characters.
  const shown = (text: string): Item => ({
    // A single one would underline the letter after it there.
    label: isWindows ? text.replaceAll('&', '&&') : text,
    enabled: false,
  });
  const command = (label: string, id: GlobalKeyId): Item => ({
    label,
    click: () => actions.fire(id),
  });
  const open: Item = { label: mt('打开 Tessaline'), click: () => actions.open() };
  if (!state) return [shown(mt('现在没在学')), LINE, open];

  // An empty `line` or `zh` gets no entry, while an empty title still does.
  const { title, line, zh, playing, saved } = state;
  return [
    shown(cut(title)),
    ...[line, zh].filter(Boolean).map((text) => shown(cut(text))),
    LINE,
    command(mtPlay(playing), 'play'),
    command(mt('重听这句'), 'replay'),
    command(mt('上一句'), 'prev'),
    command(mt('下一句'), 'next'),
    command(mt(saved ? '已收藏' : '收藏这句'), 'saveLine'),
    command(mt('全局字幕'), 'global'),
    LINE,
    open,
  ];
}
