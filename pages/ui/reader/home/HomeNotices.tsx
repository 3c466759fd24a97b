/*
 * Shows short messages about what just happened, each with a way to undo or retry it where there
 * is one. The hidden card is tracked by the parent, the items marked as read by the subscriptions
 * store, and a failed subscription by recSubscribe, so several messages can stand together.
 */
import { Toast, useObservable } from '../../kit';
import type { RecSubscribe } from '../../shows';
import { useReaderTools } from '../readerTools';
import styles from './HomeWaterfall.module.css';

interface HomeNoticesProps {
  readonly recSubscribe: RecSubscribe;
  /** An item was just hidden. */
  readonly isHiding: boolean;
  readonly onUnhide: () => void;
  readonly onClose: () => void;
}

/**
 * For 3 items it reads "已标 3 条为已读".
 */
export const markedReadText = (count: number): string => `已标 ${count} 条为已读`;

/** What was just done to the cards, and the way back. */
export function HomeNotices({ recSubscribe, isHiding, onUnhide, onClose }: HomeNoticesProps) {
  const { subscriptions, attempt } = useReaderTools();
  const marked = useObservable(subscriptions, ({ undoRead }) => undoRead);
  // Without any message the container is left out too, so no empty box stays on the page.
  if (!isHiding && !marked && !recSubscribe.hint) return null;
  return (
    <div className={styles.notices}>
      <SubscribeNotice recSubscribe={recSubscribe} />
      {isHiding && (
        <Toast
          text="这张不再出现，同一来源会少出现"
          action={{ label: '撤销', run: onUnhide }}
          onClose={onClose}
        />
      )}
      {marked && (
        <Toast
          text={markedReadText(marked.length)}
          action={{ label: '撤销', run: () => attempt(subscriptions.undoAllRead()) }}
          onClose={subscriptions.dismissUndo}
        />
      )}
    </div>
  );
}

/** Why a recommended show could not be subscribed to. */
export function SubscribeNotice({ recSubscribe }: Pick<HomeNoticesProps, 'recSubscribe'>) {
  const { hint, dismiss } = recSubscribe;
  // Without a hint nothing is rendered, and a hint without retry gets a message but no button.
  return (
    hint && (
      <Toast
        text={hint.text}
        action={hint.retry && { label: '再试一次', run: hint.retry }}
        onClose={dismiss}
      />
    )
  );
}
