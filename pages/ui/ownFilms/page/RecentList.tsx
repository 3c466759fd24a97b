/*
 * Lists one named group of recently opened sources and lets the learner reopen or remove each. A
 * row whose source is missing leads to picking it again instead of opening it. Removal takes two
 * steps: the close button only remembers the card, and the dialog that this brings up does the
 * removing through the session.
 */
import { useState } from 'react';
import { localizeWith } from '../../../../src/i18n';
import { Button, DottedTexts, Icon, IconButton, ListRow, StudyText } from '../../kit';
import type { LocalSession } from '../player/localSession';
import type { RecentCard } from '../recentlyWatched';
import { ForgetDialog } from './ForgetDialog';
import styles from './RecentList.module.css';

interface RecentListProps {
  readonly name: string;
  /**
   * The ids serve as React keys, so they must differ within one list.
   */
  readonly cards: readonly RecentCard[];
  readonly session: Pick<LocalSession, 'openRecent' | 'removeRecent' | 'pickAgain'>;
}

/** What was opened lately, to go on with. */
export function RecentList({ name, cards, session }: RecentListProps) {
  // The card whose removal is being confirmed; null keeps the dialog away. One value serves the
  // whole list, so at most one dialog is open.
  const [leaving, setLeaving] = useState<RecentCard | null>(null);
  // Empty texts are dropped from a caption before they are joined: a card with an empty `detail`
  // shows `ago` alone, without a stray dot.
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
            // Awaited before the dialog goes: if the removal rejects, the next line isn't reached
            // and the dialog stays open with the same card.
            await session.removeRecent(leaving.id);
            setLeaving(null);
          }}
        />
      )}
    </section>
  );
}
