// What the user is told where the application can't open its data, and ends.
import { accessSync, constants, mkdirSync, statfsSync } from 'node:fs';
import { dirname } from 'node:path';
import { app, dialog } from 'electron';
import { isUiLang, resolveUiLang } from '../../src/i18n';
import { messageOf } from '../../src/outsideData/messageOf';
import { loadMainTexts, mt, setMainUiLang } from '../uiLang';

/** Less than the smallest first start needs. */
const LITTLE_SPACE = 1_000_000;

/** Databases report a full disk in several ways, some of which could mean anything. */
function isDiskFull(path: string): boolean {
  try {
    const { bavail, bsize } = statfsSync(dirname(path));
    return bavail * bsize < LITTLE_SPACE;
  } catch {
    return false;
  }
}

/** Why nothing can be kept in the folder, which is made if need be. */
export function findFolderProblem(folder: string): unknown {
  try {
    mkdirSync(folder, { recursive: true });
    accessSync(folder, constants.W_OK | constants.X_OK);
    return undefined;
  } catch (error) {
    return error;
  }
}

/** It belongs to another user, or its disk can only be read. */
function refusesWriting(path: string): boolean {
  try {
    accessSync(path, constants.W_OK);
    return false;
  } catch (error) {
    return (error as NodeJS.ErrnoException).code !== 'ENOENT';
  }
}

function reasonOf(path: string): string {
  if (isDiskFull(path)) {
    return '磁盘满了，设置和学习记录没地方存，应用要退出了。腾出一些空间以后再打开。';
  }
  if (refusesWriting(path)) {
    return '下面这个位置不让写入，设置和学习记录没地方存，应用要退出了。允许写入以后再打开。';
  }
  return '保存设置和学习记录的文件读不出来，应用要退出了。文件还在原处，没有改动，也没有清空。';
}

/** Tells the user why the application ends at once. */
export async function explain(path: string, error: unknown, lang?: unknown): Promise<void> {
  // A first start knows no language yet, and one that is stored may be unreadable, too.
  if (!isUiLang(lang)) setMainUiLang(resolveUiLang('auto', [app.getLocale()]));
  await loadMainTexts();
  dialog.showErrorBox(
    mt('Tessaline 打不开学习数据'),
    `${mt(reasonOf(path))}\n\n${path}\n${messageOf(error)}`,
  );
}
