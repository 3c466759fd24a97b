interface GlobalKey {
  readonly id: string;
  readonly label: string;
  /** The accelerator until the user chooses another one. */
  readonly keys: string;
  /** The screen lens exists on macOS only; elsewhere its keys stay free for others. */
  readonly macOnly?: true;
}

/** Shortcuts that work while another application is in front, in the order of the settings. */
export const GLOBAL_KEYS = [
  { id: 'play', label: '播放 / 暂停', keys: 'Control+Alt+Space' },
  { id: 'replay', label: '重听这句', keys: 'Control+Alt+S' },
  { id: 'prev', label: '上一句', keys: 'Control+Alt+A' },
  { id: 'next', label: '下一句', keys: 'Control+Alt+D' },
  { id: 'saveLine', label: '收藏这句', keys: 'Control+Alt+B' },
  { id: 'mini', label: '显示小播放器', keys: 'Control+Alt+U' },
  { id: 'global', label: '显示 / 隐藏全局字幕', keys: 'Control+Alt+G' },
  { id: 'lens', label: '选中的日语转澄汐体', keys: 'Control+Alt+X', macOnly: true },
  { id: 'ocr', label: '框选屏幕认字', keys: 'Control+Alt+R', macOnly: true },
] as const satisfies readonly GlobalKey[];

export type GlobalKeyId = (typeof GLOBAL_KEYS)[number]['id'];

/** The accelerator of a shortcut until the user chooses another one. */
export const usualKeysOf = (id: GlobalKeyId): string =>
  GLOBAL_KEYS.find((key) => key.id === id)?.keys ?? '';

/** `onMacos`: the real one, not a system that follows its habits. */
export const globalKeysFor = (onMacos: boolean): readonly (typeof GLOBAL_KEYS)[number][] =>
  GLOBAL_KEYS.filter((key) => onMacos || !('macOnly' in key));

/** What the host needs to know of the user's choices. */
export interface ExtrasConfig {
  /** Whether global shortcuts work at all. */
  readonly global: boolean;
  /** The user's own accelerators, by shortcut id. */
  readonly keys: Readonly<Record<string, string>>;
  /** The tray icon with its small player. */
  readonly tray: boolean;
}
