/*
 * Opens the stored data through one shared wrapper that turns a throw into a log line, an error
 * box and null, so callers must check for null before using the result. The exports differ in what
 * they open and which path the user is shown.
 */
import { join } from 'node:path';
import { dialog } from 'electron';
import { type KvStore, openKvStore } from '../src/data/kv';
import { openScopes, type Scopes, type ScopesDeps } from './scope';
import { mt } from './uiLang';

/** Null after telling the user what cannot be read, and where it lies. */
function openOrExplain<T>(open: () => T, path: string, logged: string): T | null {
  try {
    // Catches what `open` throws before it returns; the rejection of a returned promise would pass
    // by.
    return open();
  } catch (error) {
    console.error(logged, error);
    const reassurance =
      '保存设置和学习记录的文件读不出来，应用要退出了。文件还在原处，没有改动，也没有清空。';
    dialog.showErrorBox(
      mt('Tessaline 打不开学习数据'),
      `${mt(reassurance)}\n\n${path}\n${error instanceof Error ? error.message : error}`,
    );
    return null;
  }
}

export const openStore = (file: string): KvStore | null =>
  openOrExplain(() => openKvStore(file), file, '[Tessaline] 数据库打不开：');

export const openScopesOrExplain = (userData: string, deps: ScopesDeps): Scopes | null =>
  openOrExplain(
    () => openScopes(userData, deps),
    join(userData, 'accounts'),
    '[Tessaline] 账号数据打不开：',
  );
