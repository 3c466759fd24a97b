import { moveClipsToFolder } from '../../../../src/clips';
import { useSavedTools } from '../savedTools';

interface ClipActions {
  /** Tells the learner where something was not stored. */
  attempt<T>(problem: string, act: () => Promise<T>): Promise<T | null>;
  /** Null takes the clip out of its folder. */
  move(id: string, folderId: string | null): Promise<unknown>;
}

export function useClipActions(): ClipActions {
  const { tell } = useSavedTools();
  async function attempt<T>(problem: string, act: () => Promise<T>): Promise<T | null> {
    try {
      return await act();
    } catch (error) {
      console.warn(`[Tessaline] ${problem}：`, error);
      tell(problem);
      return null;
    }
  }
  return {
    attempt,
    move: (id, folderId) => attempt('摘录没移到文件夹', () => moveClipsToFolder([id], folderId)),
  };
}
