import { realpath } from 'node:fs/promises';
import { type BaseWindow, dialog, type OpenDialogOptions, type SaveDialogOptions } from 'electron';
import { replaceFile } from '../src/data/durableFiles';

/** The paths that the learner chose; none when they thought better of it. */
export async function pickPaths(
  window: BaseWindow | null,
  options: OpenDialogOptions,
): Promise<readonly string[]> {
  const picked = await (window
    ? dialog.showOpenDialog(window, options)
    : dialog.showOpenDialog(options));
  return picked.canceled ? [] : picked.filePaths;
}

/** Where to save; null when the learner thought better of it. */
export async function pickTarget(
  window: BaseWindow | null,
  options: SaveDialogOptions,
): Promise<string | null> {
  const target = await (window
    ? dialog.showSaveDialog(window, options)
    : dialog.showSaveDialog(options));
  return target.canceled || !target.filePath ? null : target.filePath;
}

/** Writes what is saved there. On a full disk an older file of that name stays as it was. */
export async function saveTo(target: string, content: string | Uint8Array): Promise<void> {
  // A link keeps leading to where the learner really has the file.
  await replaceFile(await realpath(target).catch(() => target), content);
}
