import { useState } from 'react';
import { localizeWith } from '../../../../src/i18n';
import {
  Button,
  ConfirmDialog,
  DottedTexts,
  Icon,
  IconButton,
  ListRow,
  StudyText,
} from '../../kit';
import type { LocalSession } from '../player/localSession';
import type { RecentCard } from '../player/playerState';
import styles from './RecentList.module.css';

/** What is listed but was never watched stands apart. Leaves out what is empty. */
export const recentGroups = (recent: readonly RecentCard[]) =>
  [
    { id: 'recent', name: '最近看过', cards: recent.filter(({ isWatched }) => isWatched) },
    { id: 'unwatched', name: '没看过', cards: recent.filter(({ isWatched }) => !isWatched) },
  ].filter(({ cards }) => cards.length > 0);

interface RecentListProps {
  readonly name: string;
  readonly cards: readonly RecentCard[];
  readonly session: Pick<LocalSession, 'openRecent' | 'removeRecent' | 'pickAgain'>;
}

/** What was opened lately, to go on with. */
export function RecentList({ name, cards, session }: RecentListProps) {
  const [leaving, setLeaving] = useState<RecentCard | null>(null);
  return (
    <section className={styles.section}>
      <h2 className={styles.heading}>{name}</h2>
      <ul>
        {cards.map((card) => (
          <ListRow
            key={card.id}
            cover={
              <span className={styles.icon}>
                <Icon
                  name={card.kind === 'folder' && card.isSeries ? 'folder' : 'video'}
                  size={18}
                />
              </span>
            }
            title={<StudyText isCut>{card.name}</StudyText>}
            caption={
              card.missing ? (
                '找不到了'
              ) : (
                <DottedTexts texts={[card.detail, card.ago].filter((text) => text !== '')} />
              )
            }
            onOpen={() =>
              void (card.missing ? session.pickAgain(card) : session.openRecent(card.id))
            }
            actions={
              <>
                {card.missing && (
                  <Button size="small" onClick={() => void session.pickAgain(card)}>
                    重新选择
                  </Button>
                )}
                <IconButton
                  label={localizeWith('从最近看过里去掉 {s}', { s: card.name })}
                  title="从最近看过里去掉"
                  icon="close"
                  size="small"
                  className={styles.remove}
                  onClick={() => setLeaving(card)}
                />
              </>
            }
          />
        ))}
      </ul>
      {leaving && (
        <ForgetDialog
          title={localizeWith('从最近看过里去掉「{s}」？', { s: leaving.name })}
          confirmLabel="去掉"
          onCancel={() => setLeaving(null)}
          onConfirm={async () => {
            await session.removeRecent(leaving.id);
            setLeaving(null);
          }}
        />
      )}
    </section>
  );
}

interface ForgetDialogProps {
  readonly title: string;
  readonly confirmLabel: string;
  readonly onCancel: () => void;
  readonly onConfirm: () => void | Promise<void>;
}

/** Asks before everything that is known about a source's episodes goes. */
export const ForgetDialog = (props: ForgetDialogProps) => (
  <ConfirmDialog {...props} isDanger>
    各集看到哪、字幕选择、时间偏移都会清掉，找不回来。视频文件不会删。
  </ConfirmDialog>
);
