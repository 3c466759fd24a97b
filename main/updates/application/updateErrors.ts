import { messageOf } from '../../../src/outsideData/messageOf';
import { feedSystemOf } from './updateServer';

/** A copy that no installer made has no place to update itself in. */
export const MANUAL_ONLY = '这份不是用官网安装包装的，不能自己更新，要重新下载才能更新';

export const NOT_RESTARTED = '没能重启安装，可以退出 Tessaline 再打开';

const NO_CONNECTION = /ENOTFOUND|ECONNREFUSED|ETIMEDOUT|ECONNRESET|getaddrinfo|net::/i;

const NO_CHANNEL_FILE = {
  win: '更新源上找不到 latest.yml',
  mac: '更新源上找不到 latest-mac.yml',
  linux: '更新源上找不到 latest-linux.yml',
};

/** Why an update failed, in one sentence for the user. */
export function reasonOf(error: unknown, platform: NodeJS.Platform): string {
  switch ((error as { code?: unknown } | null)?.code) {
    case 'ERR_UPDATER_CHANNEL_FILE_NOT_FOUND':
      return NO_CHANNEL_FILE[feedSystemOf(platform)];
    case 'ERR_UPDATER_ZIP_FILE_NOT_FOUND':
      return platform === 'darwin' ? '更新包里没有 zip' : '更新包里没有安装文件';
    case 'ERR_UPDATER_INVALID_SIGNATURE':
    // The file isn't the one that the feed lists.
    case 'ERR_CHECKSUM_MISMATCH':
      return '更新包的签名对不上';
  }
  const message = messageOf(error);
  if (message.includes('app-update.yml')) return MANUAL_ONLY;
  if (NO_CONNECTION.test(message)) return '连不上更新服务器';
  // What follows the first line is for developers, and stands in the log.
  return message.split('\n', 1)[0] ?? message;
}
