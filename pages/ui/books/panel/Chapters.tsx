/*
 * Lists the chapters of a book's text and offers a button that starts reading or goes on where the
 * learner stopped. The outline comes from the reader, the place from the shelf of begun books, and
 * the two are joined by chapter index. Both the button and the rows go through open, which lets
 * tools.openChapter do the work and shows its progress or failure.
 */
import { useId, useLayoutEffect, useRef, useState } from 'react';
import { localize, localizeWith } from '../../../../src/i18n';
import type { ShelfBook } from '../../../../src/reader/records';
import { readingMinutesLabel } from '../../items';
import { Button, OFF, Problem, StudyText, useRetried } from '../../kit';
import { useBookShelf } from '../../stores/begunBooks';
import { chapterLabel } from '../bookLabels';
import type { BooksTools } from '../booksTools';
import styles from './BookPanel.module.css';

interface ChaptersProps {
  readonly book: ShelfBook;
  readonly lang: string;
  readonly tools: BooksTools;
  /** The learner comes from the chapter where they are. */
  readonly wasRead: boolean;
}

/** The chapters of a book's text, and the way back to where it was left. */
export function Chapters({ book, lang, tools, wasRead }: ChaptersProps) {
  const { reader } = tools;
  const { text, title } = book;
  const { value: outline, retry } = useRetried(
    async () => (text ? reader.bookOutline(text, title) : undefined),
    [reader, text, title],
    '[Tessaline] 正文没取到：',
  );
  const begun = useBookShelf().find((entry) => entry.book.id === book.id);
  // A prefix for the ids of the length texts, so that each button can point to its own through
  // aria-describedby.
  const lengths = useId();
  // Index of the chapter being opened. Compare it with null rather than testing its truth: the
  // first chapter is 0. While it is set, the other ways to open a chapter are switched off too.
  const [opening, setOpening] = useState<number | null>(null);
  const [hasFailed, setHasFailed] = useState(false);
  const left = begun && outline?.[begun.chapter];
  const place = left ? begun : { chapter: 0, line: 0 };

  // There the next one is near.
  const current = useRef<HTMLLIElement>(null);
  // Waits for the outline, as the rows don't exist before it. "nearest" moves the list only if the
  // current chapter is out of sight.
  useLayoutEffect(() => {
    if (wasRead && outline) current.current?.scrollIntoView({ block: 'nearest' });
  }, [wasRead, outline]);

  async function open(chapter: number, line: number) {
    setOpening(chapter);
    setHasFailed(false);
    // The answer is false when the chapter couldn't be fetched or had no lines, and that is what
    // raises the alert. The opening state is cleared in both cases, so that the learner can try
    // again.
    const isOpen = await tools.openChapter(book, lang, chapter, line);
    setOpening(null);
    setHasFailed(!isOpen);
  }
  return (
    <section className={styles.chapters}>
      {outline && outline.length > 0 && (
        <Button
          kind="primary"
          size="large"
          icon="cues"
          className={styles.goOn}
          isOff={opening !== null}
          onClick={() => void open(place.chapter, place.line)}
        >
          {left ? (
            <>
              <span>接着读 ·</span>
              <StudyText isCut lang={lang}>
                {chapterLabel(left, place.chapter)}
              </StudyText>
            </>
          ) : (
            '开始读'
          )}
        </Button>
      )}
      <h3>
        <span>正文</span>
        {outline && outline.length > 1 && <span>{`· ${outline.length} 章`}</span>}
      </h3>
      {outline === undefined && (
        <p role="status" className={styles.status}>
          正在取…
        </p>
      )}
      {outline === null && <Problem text="正文暂时取不到" onRetry={retry} />}
      {hasFailed && (
        <p role="alert" className={styles.failed}>
          这一章打不开，再点一次试试
        </p>
      )}
      <ol>
        {outline?.map((chapter, index) => {
          // An untitled chapter at index 2 is called "第 3 部分". That is interface text, not the
          // book's language, so only real titles are wrapped in StudyText, and the fallback is
          // localized for the aria-label.
          const label = chapterLabel(chapter, index);
          return (
            // biome-ignore lint/suspicious/noArrayIndexKey: chapters are known by their places
            <li key={index} ref={index === begun?.chapter ? current : undefined}>
              <button
                type="button"
                className={styles.chapter}
                aria-label={localizeWith('读 {s}', { s: chapter.title || localize(label) })}
                aria-describedby={`${lengths}-${index}`}
                aria-current={index === begun?.chapter || undefined}
                onClick={() => void open(index, 0)}
                {...(opening !== null && OFF)}
              >
                {chapter.title ? (
                  <StudyText isCut lang={lang} className={styles.chapterTitle}>
                    {label}
                  </StudyText>
                ) : (
                  <span className={styles.chapterTitle}>{label}</span>
                )}
                <span id={`${lengths}-${index}`} className={styles.length}>
                  {opening === index ? '正在打开…' : readingMinutesLabel(chapter.chars, lang)}
                </span>
              </button>
            </li>
          );
        })}
      </ol>
    </section>
  );
}
