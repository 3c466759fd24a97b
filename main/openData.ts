import { dialog } from 'electron';
import { type KvStore, openKvStore } from '../src/data/kv';
import { mt } from './uiLang';

/** The root store, or null after telling the user why not. */
export function openStore(file: string): KvStore | null {
  try {
    return openKvStore(file);
  } catch (error) {
    console.error('[Tessaline] 数据库打不开：', error);
    explain(file, error);
    return null;
  }
}

function explain(path: string, error: unknown) {
  const reassurance =
    '保存设置和学习记录的文件读不出来，应用要退出了。文件还在原处，没有改动，也没有清空。';
  dialog.showErrorBox(
    mt('Tessaline 打不开学习数据'),
    `${mt(reassurance)}\n\n${path}\n${error instanceof Error ? error.message : error}`,
  );
}
