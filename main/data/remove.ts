import { rm } from 'node:fs/promises';

/**
 * Deletes a file or a folder, if there is one. As `move` does, it waits for whoever holds a file for a
 * moment on Windows: a virus scanner, or a program that is only just ending.
 */
export const remove = (path: string): Promise<void> =>
  // Without `recursive` nothing is tried again, not for files either.
  rm(path, { recursive: true, force: true, maxRetries: 10 });
