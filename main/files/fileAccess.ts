import { randomUUID } from 'node:crypto';
import { realpath } from 'node:fs';
import path, { type PlatformPath } from 'node:path';
import { promisify } from 'node:util';
import type { KvStore } from '../data/kv';

/** The folders and files that the user handed to the application. Pages reach nothing else. */
export interface FileGrants {
  /** A grant that cannot be stored holds for this run. */
  grant(path: string): void;
  allowed(path: string): boolean;
  /**
   * The name under which a media element may play a file; null for a file not granted. Browsers keep
   * what they know of a name, so a file in another version than last time gets a new one.
   */
  mediaToken(path: string, version?: string): string | null;
  pathOf(token: string): string | null;
}

export type PathRules = Pick<PlatformPath, 'sep' | 'isAbsolute' | 'parse'>;

const AREA = 'main';
const KEY = 'fileRoots';

const hasParentStep = (file: string) => file.split(/[\\/]/).includes('..');

/** `rules` are those of this system; tests hand in another system's. */
export function createFileGrants(kv: KvStore, rules: PathRules = path): FileGrants {
  const stored = kv.get(AREA, [KEY])[KEY];
  const roots = new Set<string>(
    Array.isArray(stored) ? stored.filter((root) => typeof root === 'string') : [],
  );
  const tokens = new Map<string, { readonly token: string; readonly version?: string }>();
  const paths = new Map<string, string>();

  /** A root such as "/" or "D:\" needs its separator. */
  const withoutTrailing = (file: string) =>
    file.endsWith(rules.sep) && file !== rules.parse(file).root ? file.slice(0, -1) : file;

  const isUnder = (file: string, root: string) =>
    file === root || file.startsWith(root.endsWith(rules.sep) ? root : root + rules.sep);

  const isProper = (file: string) => rules.isAbsolute(file) && !hasParentStep(file);

  const allowed = (file: string) =>
    isProper(file) && [...roots].some((root) => isUnder(file, root));

  return {
    allowed,
    grant(file) {
      const root = withoutTrailing(file);
      if (!isProper(root) || allowed(root)) return;
      roots.add(root);
      try {
        kv.set(AREA, { [KEY]: [...roots] });
      } catch (error) {
        console.warn('[Tessaline] 文件授权没存下来：', error);
      }
    },
    mediaToken(file, version) {
      if (!allowed(file)) return null;
      const known = tokens.get(file);
      const isSame = version === undefined || [undefined, version].includes(known?.version);
      const token = known && isSame ? known.token : randomUUID();
      tokens.set(file, { token, version: version ?? known?.version });
      paths.set(token, file);
      return token;
    },
    pathOf(token) {
      const file = paths.get(token);
      return file !== undefined && allowed(file) ? file : null;
    },
  };
}

/** Not the native one, which turns the letters of network drives into the names of servers. */
const resolveLinks = promisify(realpath);

const realPathOf = (file: string): Promise<string | null> => resolveLinks(file).catch(() => null);

/** Grants a path as given and, behind links, as it really is. Never raises. */
export async function grantReal(grants: FileGrants, file: string): Promise<void> {
  grants.grant(file);
  const real = await realPathOf(file);
  if (real !== null) grants.grant(real);
}

/** The real path of a granted file. A link that leads out of the granted folders gives null. */
export async function grantedFile(
  grants: Pick<FileGrants, 'allowed'>,
  file: string,
): Promise<string | null> {
  const real = await realPathOf(file);
  return real !== null && grants.allowed(real) ? real : null;
}
