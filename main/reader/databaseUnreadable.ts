import { type BrowserWindow, dialog } from 'electron';
import { messageOf } from '../../src/outsideData/messageOf';
import { loadMainTexts, mt } from '../uiLang';

/** Without a word the learner would think that all subscriptions are gone. */
export async function explainUnreadable(
  window: BrowserWindow,
  file: string,
  error: unknown,
): Promise<void> {
  await loadMainTexts();
  const reason = mt(
    '保存订阅和收听进度的文件读不出来，订阅、书和转写暂时用不了，看视频不受影响。文件还在原处，没有改动，也没有清空。',
  );
  // Attached to the window: the host goes on with its work on every system.
  await dialog.showMessageBox(window, {
    type: 'error',
    message: mt('Tessaline 打不开订阅'),
    detail: `${reason}\n\n${file}\n${messageOf(error)}`,
  });
}
