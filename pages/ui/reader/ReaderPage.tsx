import { Empty, ListRow, StudyText, UnreadDot, useObservable } from '../kit';
import type { ReaderStore } from '../stores/reader';
import styles from './ReaderPage.module.css';

/** What is new in all subscriptions, or everything of one. */
export function ReaderPage({ subscriptions }: { readonly subscriptions: ReaderStore }) {
  const { loaded, sources, items, selected } = useObservable(subscriptions);
  if (!loaded) return null;
  return (
    <main className={styles.page}>
      {sources.length === 0 && <Empty icon="headphones" text="还没有订阅" />}
      <ul>
        {items.map(({ key, title, sourceTitle, readAt }) => (
          <ListRow
            key={key}
            mark={readAt === null && <UnreadDot />}
            title={<StudyText>{title}</StudyText>}
            caption={<StudyText>{sourceTitle}</StudyText>}
            isNew={readAt === null}
            isSelected={key === selected}
            onOpen={() => void subscriptions.select(key)}
          />
        ))}
      </ul>
    </main>
  );
}
