// Texts that name things as the users of each system know them.
import { type DesktopPlatform, desktopPlatform, isLinux, namingPlatform } from './desktopPlatform';

type PerSystem = Readonly<Record<DesktopPlatform, string>>;

const perSystem =
  (texts: PerSystem) =>
  (platform = namingPlatform()): string =>
    texts[platform];

export const miniPlayerLabel = perSystem({
  mac: '菜单栏小播放器',
  win: '通知区域小播放器',
});

export const showMiniPlayerLabel = perSystem({
  mac: '在菜单栏显示小播放器',
  win: '在通知区域显示小播放器',
});

const revealInFileManagerLabel = perSystem({
  mac: '在访达中显示',
  win: '在文件资源管理器中显示',
});

/** Every desktop of Linux has a file manager of its own. */
export const revealInFolderLabel = (): string =>
  isLinux() ? '在文件夹中显示' : revealInFileManagerLabel();

const SECURE_STORAGE_MESSAGES = {
  login: {
    mac: '系统钥匙串用不了，登录信息没法安全保存。解锁钥匙串或重启电脑后再试',
    win: '系统加密存储用不了，登录信息没法安全保存。重启电脑后再试',
  },
  translate: {
    mac: '系统钥匙串用不了，翻译设置没法安全保存。解锁钥匙串或重启电脑后再试',
    win: '系统加密存储用不了，翻译设置没法安全保存。重启电脑后再试',
  },
} as const satisfies Record<string, PerSystem>;

/** Shown when the system's credential encryption refuses to keep something. */
export const secureStorageMessage = (
  use: keyof typeof SECURE_STORAGE_MESSAGES,
  platform: DesktopPlatform = desktopPlatform(),
): string => SECURE_STORAGE_MESSAGES[use][platform];
