import { useEffect } from 'react';
import { Toast, useObservable } from '../kit';
import type { Updates } from './createUpdates';
import { updateAnswer, updatedText, updateNotice } from './updateTexts';
import { UPDATED_MS } from './whenUpdatesShow';

interface UpdateNoticesProps {
  readonly updates: Updates;
  /** The window's bar tells how an update stands. */
  readonly hasTopBar: boolean;
}

/** Over the page: this version is too old, the user asked for a new one, or it runs for the first time. */
export function UpdateNotices({ updates, hasTopBar }: UpdateNoticesProps) {
  const { step, isAsked, mustUpdate, updated } = useObservable(updates);
  const isUpdatedShown = updated !== null && !mustUpdate;
  useEffect(() => {
    if (!isUpdatedShown) return;
    const timer = setTimeout(updates.closeUpdated, UPDATED_MS);
    return () => clearTimeout(timer);
  }, [isUpdatedShown, updates]);

  const answer = !hasTopBar && isAsked && step ? updateAnswer(step) : null;
  const shown = mustUpdate ? updateNotice(step, mustUpdate) : answer;
  if (shown) {
    const { text, action } = shown;
    return (
      <Toast
        text={text}
        action={action && { label: action.label, run: () => updates.act(action.act) }}
        onClose={mustUpdate ? updates.closeMustUpdate : updates.closeAnswer}
      />
    );
  }
  if (updated === null) return null;
  return <Toast text={updatedText(updated)} onClose={updates.closeUpdated} />;
}
