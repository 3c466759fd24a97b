/*
 * Renders the subscribed shows as a row of chips, with a button to add another at the end. The
 * strip keeps the order it is given and binds each chip to its show's key, so a chip knows only
 * its own data and a callback without arguments.
 */
import { CoverImage, useCardTint } from '../../cards';
import { kindIcon, updatedLabel } from '../../items';
import { Icon, StudyText, useToday } from '../../kit';
import type { SourceSummary } from '../../stores/folders';
import styles from './ShowStrip.module.css';

interface ShowStripProps {
  readonly shows: readonly SourceSummary[];
  /**
   * Takes the key of a source, not of an item.
   */
  readonly langOf: (sourceKey: string) => string;
  readonly onSource: (key: string) => void;
  readonly onAdd: () => void;
}

/** The subscribed shows themselves, in the order of the sidebar. */
export function ShowStrip({ shows, langOf, onSource, onAdd }: ShowStripProps) {
  // Read once for the whole strip, so all chips measure their age from the same moment.
  const now = useToday();
  return (
    <ul className={styles.shows}>
      {shows.map((show) => (
        <li key={show.key}>
          <ShowChip
            show={show}
            now={now}
            lang={langOf(show.key)}
            onPick={() => onSource(show.key)}
          />
        </li>
      ))}
      <li>
        <button type="button" className={styles.add} onClick={onAdd}>
          <Icon name="plus" />
          添加订阅
        </button>
      </li>
    </ul>
  );
}

interface ShowChipProps {
  readonly show: SourceSummary;
  /**
   * The moment from which the label of the last update is counted.
   */
  readonly now: number;
  readonly lang: string;
  readonly onPick: () => void;
}

function ShowChip({ show, now, lang, onPick }: ShowChipProps) {
  const { kind, title, imageUrl, unread, latest, updatedAt } = show;
  // The title is passed along with the image address, as the tint is worked out from both.
  const tint = useCardTint(imageUrl, title);
  // The cover is keyed by its address, so another picture gets a fresh element and no state of the
  // old one. The badge needs at least one unread item, and the line with the latest title is left
  // out when there is none.
  return (
    <button type="button" className={styles.chip} style={{ background: tint }} onClick={onPick}>
      <CoverImage
        key={imageUrl}
        src={imageUrl}
        title={title}
        isRound={kind === 'youtube'}
        className={styles.cover}
      >
        {unread > 0 && (
          <span className={styles.unread}>
            {unread}
            <span className="read-out">集没听</span>
          </span>
        )}
      </CoverImage>
      <span className={styles.texts}>
        <StudyText isCut lang={lang} className={styles.title}>
          {title}
        </StudyText>
        {latest && (
          <StudyText isCut lang={lang} className={styles.latest}>
            {latest.title}
          </StudyText>
        )}
        <span className={styles.updated}>
          <Icon name={kindIcon(kind)} size={13} />
          <span>{updatedLabel(updatedAt, now)}</span>
        </span>
      </span>
    </button>
  );
}
