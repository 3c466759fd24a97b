import { realpath, stat } from 'node:fs/promises';
import { dirname, sep } from 'node:path';

const isWithin = (folder: string, outer: string) =>
  `${folder}${sep}`.startsWith(outer.endsWith(sep) ? outer : outer + sep);

/**
 * Whether a link counts as a folder. One to a folder around it doesn't: all that lies there would come
 * again, over and over.
 */
export async function leadsToFolder(link: string): Promise<boolean> {
  try {
    const [target, here] = await Promise.all([realpath(link), realpath(dirname(link))]);
    return !isWithin(here, target) && (await stat(target)).isDirectory();
  } catch {
    return false;
  }
}
