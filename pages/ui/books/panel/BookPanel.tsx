/*
 * Shows one book in a side panel: its cover, facts and buttons, and below them either the
 * recording's chapters or the text's. The recording is loaded here rather than in the chapter list
 * because the description and the subscribe button need it too, and so switching between listening
 * and reading doesn't load it again. The way to start with is chosen once per mount; BookLibrary
 * keys the panel by book id, so another book chooses afresh.
 */
import { type ReactNode, useState } from 'react';
import { BOOKS_AT_FIRST } from '../../../../src/settings/allDefaults';
import { DottedTexts, Icon, Segmented, SidePanel, StudyText, useRetried } from '../../kit';
import { SubscribeButton } from '../../shows';
import { lengthLabel } from '../bookLabels';
import type { BooksTools, PickedBook } from '../booksTools';
import { RemoveBookButton } from '../own/RemoveBookButton';
import { BookCover } from '../shelf/BookCover';
import { AudioBookChapters } from './AudioBookChapters';
import styles from './BookPanel.module.css';
import { Chapters } from './Chapters';

interface BookPanelProps extends PickedBook {
  /**
   * BookLibrary passes its own openChapter in here, which notes the page's place. Calling another
   * one would open the chapter but lose the way back.
   */
  readonly tools: BooksTools;
  /** The learner comes from one of its chapters. */
  readonly wasRead: boolean;
  /** Takes one of the learner's own books away. */
  readonly onRemove: (bookId: string) => Promise<void>;
  /**
   * On removal this is called before onRemove, so the panel may be unmounted while the book is
   * still being taken away. The removal must therefore not rely on anything that lives in the
   * panel.
   */
  readonly onClose: () => void;
}

/** A book, to be heard chapter by chapter or to be read. */
export function BookPanel({ book, lang, tools, wasRead, onRemove, onClose }: BookPanelProps) {
  const { title, author, audio, text } = book;
  const { reader } = tools;
  const librivoxId = audio?.librivoxId;
  // A book without a recording resolves to undefined, which AudioBookChapters would show as
  // loading. That doesn't come up, because such a book starts with reading and gets no switch.
  const { value: recording, retry } = useRetried(
    async () => (librivoxId === undefined ? undefined : reader.bookAudio(librivoxId)),
    [reader, librivoxId],
    '[Tessaline] 录音没取到：',
  );
  // A book without a recording, or one whose chapter was just read, starts with reading. Otherwise
  // a book with both starts with the default way, and one with a recording alone with listening.
  const [way, setWay] = useState<'listen' | 'read'>(() => {
    if (!audio || wasRead) return 'read';
    return text ? BOOKS_AT_FIRST.way : 'listen';
  });
  // With || an empty description falls back to the book's own, just as a recording that is loading
  // or couldn't be had does.
  const about = recording?.about || book.about;
  return (
    <SidePanel label={title} onClose={onClose}>
      <header className={styles.top}>
        <span className={styles.cover}>
          <BookCover book={book} lang={lang} />
        </span>
        <div>
          <h2>
            <StudyText lang={lang} look="title" className={styles.title}>
              {title}
            </StudyText>
          </h2>
          <StudyText lang={lang} className={styles.author}>
            {author}
          </StudyText>
          {audio && (
            <p className={styles.kind} title="LibriVox 志愿者朗读的录音">
              <Icon name="headphones" size={14} />
              <span>
                <DottedTexts texts={['真人朗读', audio.secs > 0 && lengthLabel(audio.secs)]} />
              </span>
            </p>
          )}
          {text && (
            <p
              className={styles.kind}
              title={audio ? '也能看着原文读' : '没有录音，读的时候用系统朗读'}
            >
              <Icon name="file" size={14} />
              <span>文字</span>
            </p>
          )}
          <div className={styles.buttons}>
            {recording && (
              <SubscribeButton
                url={recording.rssUrl}
                title={title}
                subscribedKey={recording.subscribedKey}
              />
            )}
            {text && 'local' in text && (
              <RemoveBookButton onRemove={() => onRemove(text.local)} onClose={onClose} />
            )}
          </div>
        </div>
      </header>
      {about && (
        <StudyText lang={lang} className={styles.about}>
          {about}
        </StudyText>
      )}
      {audio && text && (
        <Segmented
          label="听还是读"
          choices={[
            { value: 'listen', label: <Way icon="headphones">听</Way> },
            { value: 'read', label: <Way icon="cues">读</Way> },
          ]}
          value={way}
          onChoose={setWay}
        />
      )}
      {way === 'listen' ? (
        <AudioBookChapters book={book} lang={lang} recording={recording} onRetry={retry} />
      ) : (
        <Chapters book={book} lang={lang} tools={tools} wasRead={wasRead} />
      )}
    </SidePanel>
  );
}

/**
 * Label of one choice in the switch. The caller passes the words as children.
 */
const Way = ({
  icon,
  children,
}: {
  readonly icon: 'headphones' | 'cues';
  readonly children: ReactNode;
}) => (
  <span className={styles.way}>
    <Icon name={icon} size={16} />
    <span>{children}</span>
  </span>
);
