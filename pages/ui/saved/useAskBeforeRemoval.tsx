/*
 * Puts a question between the wish to remove something and its removal. The returned remove stores
 * the choice, which makes the dialog appear in question; unsave runs once that is confirmed.
 * Cancelling clears the choice and leaves the saved item as it is.
 */
import { type ReactNode, useState } from 'react';
import { headOf } from '../../../src/saved';
import { ConfirmDialog, StudyText } from '../kit';
import { unsave } from '../stores/saved';
import type { Chosen } from './detail/DetailSheet';
import { useSavedTools } from './savedTools';

/** Takes a line or a word off the saved ones, once the learner has said so again. */
export function useAskBeforeRemoval(onRemoved: () => void): {
  readonly remove: (chosen: Chosen) => void;
  /** Draw it anywhere. */
  readonly question: ReactNode;
} {
  const [asked, setAsked] = useState<Chosen | null>(null);
  const close = () => setAsked(null);
  return {
    remove: setAsked,
    question: asked && <Question chosen={asked} onClose={close} onRemoved={onRemoved} />,
  };
}

interface QuestionProps {
  readonly chosen: Chosen;
  readonly onClose: () => void;
  readonly onRemoved: () => void;
}

function Question({ chosen, onClose, onRemoved }: QuestionProps) {
  const { tell } = useSavedTools();
  const isWord = chosen.kind === 'word';
  const { lang = 'ja', id } = isWord ? chosen.word : chosen.line;
  // A line saved on another device can lack its text, so the title of its episode stands in for
  // it.
  const name = isWord ? headOf(chosen.word) : chosen.line.text || chosen.line.title;
  async function remove() {
    // The callback and the closing come before the save is awaited, so the dialog goes at once. A
    // failure is therefore told through tell, and the question does not open again.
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
