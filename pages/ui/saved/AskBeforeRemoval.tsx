/*
 * Asks before a saved line or word is removed, then lets the page move on without waiting for the
 * store. A failure is logged and told to the learner.
 */
import { headOf } from '../../../src/saved';
import { ConfirmDialog, StudyText } from '../kit';
import { unsave } from '../stores/saved';
import type { Chosen } from './detail/DetailSheet';
import { useSavedTools } from './savedTools';

/** A saved line or word only goes once the learner says so again. */
export function AskBeforeRemoval({
  chosen,
  onClose,
  onRemoved,
}: {
  readonly chosen: Chosen;
  readonly onClose: () => void;
  readonly onRemoved: () => void;
}) {
  const { tell } = useSavedTools();
  const isWord = chosen.kind === 'word';
  const { lang = 'ja', id } = isWord ? chosen.word : chosen.line;
  // A line with empty text is named by its title.
  const name = isWord ? headOf(chosen.word) : chosen.line.text || chosen.line.title;
  async function remove() {
    // The choice is cleared and the dialog closed before the removal is tried, so both happen even
    // if it fails.
    onRemoved();
    onClose();
    try {
      await unsave(isWord ? 'words' : 'lines', id);
    } catch (error) {
      console.warn('[Tessaline] 取消收藏没有存上：', error);
      tell('取消收藏没有存上');
    }
  }
  return (
    <ConfirmDialog title="取消收藏？" confirmLabel="取消收藏" onCancel={onClose} onConfirm={remove}>
      <p>
        <StudyText lang={lang}>{name}</StudyText>
      </p>
      {isWord && <p>插件和别的设备上也会一起删掉。</p>}
    </ConfirmDialog>
  );
}
