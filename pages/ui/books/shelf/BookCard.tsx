/*
 * Draws one book of a shelf as a card whose face is a single button holding cover, title and
 * author. The control that removes the book is a sibling of that button, since buttons can't be
 * nested, and it is there only when `onRemove` is given. The card keeps no state: `isOpen` comes
 * from the parent, and clicks go back to it through the two callbacks.
 */
import { useId } from 'react';
import { localize, localizeWith } from '../../../../src/i18n';
import type { ShelfBook } from '../../../../src/reader/records';
import { IconButton, StudyText } from '../../kit';
import { kindsLabel } from '../bookLabels';
import styles from './BookCard.module.css';
import { BookCover } from './BookCover';

interface BookCardProps {
  readonly book: ShelfBook;
  readonly lang: string;
  /** Everything about it stands beside the shelf. */
  readonly isOpen: boolean;
  readonly onOpen: () => void;
  /** Given for books that are being read. */
  readonly onRemove?: () => void;
}

export function BookCard({ book, lang, isOpen, onOpen, onRemove }: BookCardProps) {
  const { title, author } = book;
  // The button's `aria-label` takes the place of its content as the accessible name and leaves out
  // the author; this id brings the author back as the description.
  const writer = useId();
  return (
    <article className={styles.card} data-open={isOpen || undefined}>
      <button
        type="button"
        aria-label={localizeWith('打开：{s}（{s1}）', { s: title, s1: localize(kindsLabel(book)) })}
        aria-describedby={writer}
        aria-expanded={isOpen}
        className={styles.open}
        onClick={onOpen}
      >
        <BookCover book={book} lang={lang} hasMarks />
        <StudyText isCut lang={lang} className={styles.title}>
          {title}
        </StudyText>
        <span id={writer}>
          <StudyText isCut lang={lang} className={styles.author}>
            {author}
          </StudyText>
        </span>
      </button>
      {onRemove && (
        <IconButton
          label={localizeWith('从在读里拿掉：{s}', { s: title })}
          title="从在读里拿掉"
          icon="close"
          size="small"
          iconSize={13}
          className={styles.remove}
          onClick={onRemove}
        />
      )}
    </article>
  );
}
