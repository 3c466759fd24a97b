/*
 * Lists the learner's own books after an import button, with the files that the last import
 * refused above them. The state and the actions come from useOwnBooks through the "own" prop. Each
 * LocalBook is turned into a ShelfBook here, so that the cards and the panel can treat it like an
 * official one.
 */
import { ALL_FORMATS_NAMED, FORMATS_NAMED } from '../../../../src/reader/bookFormats';
import type { LocalBook, ShelfBook } from '../../../../src/reader/records';
import { Icon, OFF, useStudyLang } from '../../kit';
import library from '../BookLibrary.module.css';
import type { PickedBook } from '../booksTools';
import { BookCard } from '../shelf/BookCard';
import styles from './OwnBooks.module.css';
import type { OwnBooksState } from './useOwnBooks';
import { FAILURE_TEXTS } from './whyNotAdded';

/**
 * The id gets the same "local:" prefix that useOwnBooks uses to take a removed book off the shelf,
 * so the two must change together. The plain id stays in text.local: book "7" becomes "local:7"
 * with text { local: "7" }, and the panel hands "7" to the removal.
 */
const asShelfBook = ({ id, title, author }: LocalBook): ShelfBook => ({
  id: `local:${id}`,
  title,
  author,
  cover: null,
  audio: null,
  text: { local: id },
});

interface OwnBooksProps {
  readonly own: OwnBooksState;
  /** What is looked for among them. */
  readonly words: string;
  readonly picked: PickedBook | null;
  readonly onPick: (book: PickedBook) => void;
}

/** The learner's own books, and the way to bring more. */
export function OwnBooks({ own, words, picked, onPick }: OwnBooksProps) {
  const { books, failed, isImporting, importBooks } = own;
  const studied = useStudyLang();
  const term = words.trim().toLowerCase();
  // An empty term is contained in every string, so without a search all books show. Title and
  // author are joined in this order: "emma jane" finds "Emma" by "Jane Austen", "austen emma"
  // doesn't.
  const found = books.filter(({ title, author }) =>
    `${title} ${author}`.toLowerCase().includes(term),
  );
  return (
    <>
      {failed.length > 0 && (
        <ul role="status" className={styles.failed}>
          {failed.map(({ name, reason }) => (
            <li key={name}>
              <Icon name="failed" size={16} />
              <b data-no-i18n="">{name}</b>
              <span>{FAILURE_TEXTS[reason]}</span>
            </li>
          ))}
        </ul>
      )}
      <ul className={`${library.grid} ${styles.books}`}>
        <li>
          <button
            type="button"
            className={styles.import}
            onClick={() => void importBooks()}
            {...(isImporting && OFF)}
          >
            <Icon name="plus" size={24} />
            <span>{isImporting ? '正在导入…' : '导入电子书'}</span>
            <small title={ALL_FORMATS_NAMED} data-no-i18n="">
              {FORMATS_NAMED}
            </small>
          </button>
        </li>
        {found.map((book) => {
          // A book without a known language is treated as one in the studied language.
          const shown = { book: asShelfBook(book), lang: book.lang ?? studied };
          return (
            <li key={book.id}>
              <BookCard
                {...shown}
                isOpen={picked?.book.id === shown.book.id}
                onOpen={() => onPick(shown)}
              />
            </li>
          );
        })}
      </ul>
      {books.length > 0 && found.length === 0 && (
        <p className={library.status}>没搜到，换个说法试试</p>
      )}
    </>
  );
}
