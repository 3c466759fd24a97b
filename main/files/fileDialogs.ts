import { realpath } from 'node:fs/promises';
import {
  type BaseWindow,
  BrowserWindow,
  dialog,
  type OpenDialogOptions,
  type SaveDialogOptions,
} from 'electron';
import { replaceFile } from '../data/durableFiles';
import { loadMainTexts, mt } from '../uiLang';

/** Some Linux desktops have no program for dialogs: a click that does nothing would look broken. */
async function explainMissing(window: BaseWindow | null, error: unknown) {
  console.error('[Tessaline] 文件对话框打不开：', error);
  if (!(window instanceof BrowserWindow)) return;
  await loadMainTexts();
  const text = mt('这台电脑没有选文件的程序，装上 zenity 或 kdialog 再试一次');
  await window.webContents.executeJavaScript(`alert(${JSON.stringify(text)})`);
}

/** The paths that the learner chose; none when they thought better of it. */
export async function pickPaths(
  window: BaseWindow | null,
  options: OpenDialogOptions,
): Promise<readonly string[]> {
  try {
    const picked = await (window
      ? dialog.showOpenDialog(window, options)
      : dialog.showOpenDialog(options));
    return picked.canceled ? [] : picked.filePaths;
  } catch (error) {
    await explainMissing(window, error);
    return [];
  }
}

/** Where to save; null when the learner thought better of it. */
export async function pickTarget(
  window: BaseWindow | null,
  options: SaveDialogOptions,
): Promise<string | null> {
  try {
    const target = await (window
      ? dialog.showSaveDialog(window, options)
      : dialog.showSaveDialog(options));
    return target.canceled || !target.filePath ? null : target.filePath;
  } catch (error) {
    await explainMissing(window, error);
    return null;
  }
}

/** Writes what is saved there. On a full disk an older file of that name stays as it was. */
export async function saveTo(target: string, content: string | Uint8Array): Promise<void> {
  // A link keeps leading to where the learner really has the file.
  await replaceFile(await realpath(target).catch(() => target), content);
}
