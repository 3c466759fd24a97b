import { useEffect, useState } from 'react';
import { type Clip, removeClips, restoreClips } from '../../../../src/clips';
import { useSavedTools } from '../savedTools';

/** So long can a removed clip be brought back. */
const UNDO_MS = 6000;

/** Takes clips away, and keeps those that can still be brought back. */
export function useRemovedClips() {
  const { tell } = useSavedTools();
  const [removed, setRemoved] = useState<readonly Clip[]>([]);
  useEffect(() => {
    if (removed.length === 0) return;
    const timer = setTimeout(() => setRemoved([]), UNDO_MS);
    return () => clearTimeout(timer);
  }, [removed]);
  return {
    removed,
    forget: () => setRemoved([]),
    async remove({ id }: Clip, onGone: () => void) {
      try {
        const gone = await removeClips([id]);
        // The second press of a double click: the first one's clip can still be brought back.
        if (gone.length === 0) return;
        onGone();
        setRemoved(gone);
      } catch (error) {
        console.warn('[Tessaline] 摘录没删掉：', error);
        tell('摘录没删掉');
      }
    },
    async bringBack(onBack: (first: Clip | undefined) => void) {
      setRemoved([]);
      try {
        await restoreClips(removed);
        onBack(removed[0]);
      } catch (error) {
        console.warn('[Tessaline] 摘录没恢复：', error);
        tell('没恢复成功，再试一次');
        setRemoved(removed);
      }
    },
  };
}
