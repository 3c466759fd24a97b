/*
 * Shows at most one toast about the application's version, and the demand to update goes before
 * the news of an update. While that demand stands, the timer for the news doesn't run, so the news
 * still gets its full six seconds afterwards.
 */
import { useEffect } from 'react';
import { Toast, useObservable } from '../../kit';
import type { Updates } from './createUpdates';
import { updateNotice } from './updateNotice';

const UPDATED_MS = 6_000;

/** Over the page: this version is too old, or it runs for the first time. */
export function UpdateNotices({ updates }: { readonly updates: Updates }) {
  const { step, mustUpdate, updated } = useObservable(updates);
  const isUpdatedShown = updated !== null && !mustUpdate;
  useEffect(() => {
    if (!isUpdatedShown) return;
    const timer = setTimeout(updates.closeUpdated, UPDATED_MS);
    return () => clearTimeout(timer);
  }, [isUpdatedShown, updates]);

  if (mustUpdate) {
    // The notice has no action during a download, and the toast then gets none.
    const { text, action } = updateNotice(step, mustUpdate);
    return (
      <Toast
        text={text}
        {...(action && {
          action: { label: action.label, run: () => updates.act(action.act) },
        })}
        onClose={updates.closeMustUpdate}
      />
    );
  }
  if (updated === null) return null;
  return <Toast text={`已更新到 ${updated}`} onClose={updates.closeUpdated} />;
}
