/*
 * Lays the real cover of a book over a made one that is rendered in every case, so there is
 * something to see while the picture loads, after it broke and where `cover` is null. The load
 * handler reveals the picture, and the marks for recording and text go on top if asked for.
 */
import { type CSSProperties, useState } from 'react';
import type { ShelfBook } from '../../../../src/reader/records';
import { Icon, missingCoverColor, studyLangProps, useBroken, WebImage } from '../../kit';
import { lengthLabel } from '../bookLabels';
import styles from './BookCover.module.css';

interface BookCoverProps {
  readonly book: ShelfBook;
  readonly lang: string;
  /** Says what there is of the book. */
  readonly hasMarks?: boolean;
}

/** Long titles are set smaller. */
function lengthOf(title: string): 'long' | 'longest' | undefined {
  const { length } = title;
  // The higher limit is tested first, or a title of 30 would stop at `long`. 10 gives undefined,
  // 11 to 24 `long`, 25 and up `longest`.
  return length > 24 ? 'longest' : length > 10 ? 'long' : undefined;
}

/** The picture of a book, on one that is made from its title: that is seen until the picture comes. */
export function BookCover({ book, lang, hasMarks }: BookCoverProps) {
  const { title, author, cover, audio, text } = book;
  // Holds the address that has loaded, not a flag: when `cover` changes, the comparison below
  // fails by itself and the new picture stays unrevealed until its own load event.
  const [shown, setShown] = useState<string | null>(null);
  const [isBroken, noteBroken] = useBroken(cover);
  const isShown = shown === cover;
  return (
    <span className={styles.cover}>
      <span
        aria-hidden="true"
        {...studyLangProps(lang)}
        className={styles.face}
        data-length={lengthOf(title)}
        style={{ '--cloth': missingCoverColor(title) } as CSSProperties}
      >
        <b>{title}</b>
        <i>{author}</i>
      </span>
      {cover && !isBroken && (
        <span
          className={styles.picture}
          data-shown={isShown || undefined}
          style={{ '--cover': isShown && `url(${JSON.stringify(cover)})` } as CSSProperties}
        >
          <WebImage
            src={cover}
            loading="lazy"
            onLoad={() => setShown(cover)}
            onError={noteBroken}
          />
        </span>
      )}
      {hasMarks && (
        <span className={styles.marks}>
          {audio && (
            <span title={audio.secs > 0 ? `真人朗读 · ${lengthLabel(audio.secs)}` : '真人朗读'}>
              <Icon name="headphones" size={13} />
            </span>
          )}
          {text && (
            <span title="文字">
              <Icon name="file" size={13} />
            </span>
          )}
        </span>
      )}
    </span>
  );
}
