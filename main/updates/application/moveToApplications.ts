/*
 * Offers once to move a packaged macOS application into the Applications folder. It leaves quietly
 * where the question doesn't apply or was declined before, and a refusal is stored under
 * `installLocationSkipped`.
 */
import type { App, Dialog } from 'electron';
import type { KvStore } from '../../data/kv';
import { loadMainTexts, mt } from '../../uiLang';

/** A copy in another folder can't replace itself. macOS only. */
export async function askMoveToApplications(deps: {
  readonly app: Pick<App, 'isPackaged' | 'isInApplicationsFolder' | 'moveToApplicationsFolder'>;
  readonly platform: NodeJS.Platform;
  readonly dialog: Pick<Dialog, 'showMessageBox' | 'showErrorBox'>;
  readonly kv: KvStore;
}): Promise<void> {
  const { app, dialog, kv } = deps;
  if (deps.platform !== 'darwin' || !app.isPackaged || app.isInApplicationsFolder()) return;
  const { installLocationSkipped } = kv.get('local', ['installLocationSkipped']);
  if (installLocationSkipped === true) return;
  // The question is asked once, so its words must be there before it is built.
  await loadMainTexts();
  const { response } = await dialog.showMessageBox({
    type: 'question',
    message: mt('把 Tessaline 放进「应用程序」'),
    detail: mt(
      '放在现在这个位置，以后的新版本装不上。移过去以后应用会自己重开，设置和学习记录都跟着走。',
    ),
    buttons: [mt('移到应用程序'), mt('以后再说')],
    defaultId: 0,
    cancelId: 1,
  });
  // Closing the dialog counts as declining too, through `cancelId`.
  if (response !== 0) {
    kv.set('local', { installLocationSkipped: true });
    return;
  }
  // A successful move restarts the application, so only failure needs handling here.
  if (!moved(app)) {
    dialog.showErrorBox(mt('没能移动'), mt('移动失败了，可以自己把 Tessaline 拖进「应用程序」。'));
  }
}

function moved(app: Pick<App, 'moveToApplicationsFolder'>): boolean {
  try {
    return app.moveToApplicationsFolder();
  } catch (error) {
    console.warn('[Tessaline] 没能移到应用程序：', error);
    return false;
  }
}
