import { relative } from 'node:path';

/**
 * A file as a program is told that runs in `cwd`. On Windows some recognisers cannot open paths with
 * other letters than English ones, and user folders often have such names; the folder that a program
 * runs in may have any.
 */
export function plainPath(cwd: string, file: string): string {
  const near = relative(cwd, file);
  return /^[\x20-\x7e]+$/.test(near) ? near : file;
}
