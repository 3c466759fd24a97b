import { join } from 'node:path';
import { isUiLang } from '../../src/i18n';
import { type KvStore, openKvStore } from '../data/kv';
import { createFileGrants, type FileGrants } from '../files/fileAccess';
import { setMainUiLang } from '../uiLang';
import { explain } from './openDataErrors';
import { openScopes, type Scopes } from './openScopes';

/** What the host keeps for the person who uses it. */
export interface OpenData {
  readonly scopes: Scopes;
  /** The machine's and the live account's records. */
  readonly kv: KvStore;
  readonly grants: FileGrants;
}

/** Null after telling the user what cannot be read, and where it lies. */
export async function openData(userData: string, relaunch: () => void): Promise<OpenData | null> {
  const file = join(userData, 'kv.sqlite');
  let root: KvStore | undefined;
  let lang: unknown;
  try {
    root = openKvStore(file);
    lang = root.get('local', ['desktopUiLang']).desktopUiLang;
    if (isUiLang(lang)) setMainUiLang(lang);
  } catch (error) {
    console.error('[Tessaline] 数据库打不开：', error);
    closeQuietly(root);
    await explain(file, error, lang);
    return null;
  }

  try {
    const scopes = openScopes(userData, { root, relaunch });
    if (scopes.liveId === null) root.remove('local', ['scopeOwner']);
    else root.set('local', { scopeOwner: scopes.liveId });
    return { scopes, kv: scopes.kv, grants: createFileGrants(scopes.kv) };
  } catch (error) {
    console.error('[Tessaline] 账号数据打不开：', error);
    closeQuietly(root);
    await explain(join(userData, 'accounts'), error, lang);
    return null;
  }
}

/** What is broken may not close well either. That must not take the place of the explanation. */
function closeQuietly(store: KvStore | undefined) {
  try {
    store?.close();
  } catch (error) {
    console.error('[Tessaline] 数据库没关好：', error);
  }
}
