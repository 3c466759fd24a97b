/*
 * Tells whether the notice was closed today by comparing a stored day with the current one. Reads
 * and writes take turns in one queue, and a dismissal makes reads that are still under way count
 * for nothing.
 */
import { dayInUtc8 } from '../../../../src/practice/practiceDay';
import { createNewest } from '../../../../src/state/newest';
import { createSerialQueue } from '../../../../src/state/serialQueue';
import { storageItem } from '../../../../src/storage/storageItem';

/** Remembers that the notice about missing explanations was closed today. */
export function createExplainNoticeClosed(onChange: (isDismissed: boolean) => void) {
  const day = storageItem<unknown>('local:explainNoticeDay', { fallback: null });
  const inTurn = createSerialQueue();
  const newest = createNewest();

  return {
    async read() {
      const isNewest = newest.begin();
      // Stays false if the read fails, so the notice is shown rather than lost.
      let isDismissed = false;
      try {
        isDismissed = (await inTurn(day.getValue)) === dayInUtc8(Date.now());
      } catch (error) {
        console.warn('[Tessaline] 读取讲解提示的已读日期失败，当作今天还没点过：', error);
      }
      if (isNewest()) onChange(isDismissed);
    },
    dismiss() {
      // Without this, a read begun earlier could still answer false after the dismissal and bring
      // the notice back.
      newest.drop();
      onChange(true);
      inTurn(() => day.setValue(dayInUtc8(Date.now()))).catch((error: unknown) => {
        console.warn('[Tessaline] 记下讲解提示的已读日期失败：', error);
      });
    },
  };
}
