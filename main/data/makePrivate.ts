import { chmodSync, mkdirSync } from 'node:fs';

/**
 * Keeps a folder and all that lies in it from the other users of a Linux machine. Elsewhere the home
 * folder does.
 */
export function makePrivate(folder: string): void {
  if (process.platform !== 'linux') return;
  try {
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    chmodSync(folder, 0o700);
  } catch (error) {
    // Some disks know no users.
    console.warn('[Tessaline] 数据文件夹没能设成只有自己能看：', String(error));
  }
}
