/*
 * Shows the books page: a list with tabs, search and filters, and beside it a panel for the picked
 * book. The page's state lives in BookLibrary and goes down as props, while the official books
 * come from the observable tools.shelves, which an effect tells what to show. Opening a chapter
 * from the panel goes through a wrapper here that notes the page's state in tools.place. The next
 * mount starts from that note, clears it and scrolls back once the list is long enough.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { ShelfBook } from '../../../src/reader/records';
import { BOOKS_AT_FIRST } from '../../../src/settings/allDefaults';
import { isStudyLang, LANG_PACKS, type StudyLang } from '../../../src/settings/languagesToStudy';
import { studyLangSetting } from '../../../src/settings/studyLang';
import {
  Button,
  langTabLabel,
  PageHead,
  PillTabs,
  pickStudyLang,
  Select,
  SplitPage,
  TextField,
  useObservable,
} from '../kit';
import { removeShelfBook, useBookShelf } from '../stores/begunBooks';
import styles from './BookLibrary.module.css';
import type { BooksTools, LibraryPlace, PickedBook } from './booksTools';
import { OwnBooks } from './own/OwnBooks';
import { useOwnBooks } from './own/useOwnBooks';
import { BookPanel } from './panel/BookPanel';
import { BookCard } from './shelf/BookCard';

type Tab = LibraryPlace['tab'];
type Kind = LibraryPlace['kind'];

/** All study languages; of the two Chinese ones, the one that is studied. */
function bookLangs(): readonly [StudyLang, ...StudyLang[]] {
  // Any setting but zh-Hans drops zh-Hans, so with Japanese as the studied language the list keeps
  // zh-Hant.
  const other = studyLangSetting() === 'zh-Hans' ? 'zh-Hant' : 'zh-Hans';
  const [first, ...rest] = LANG_PACKS.map(({ id }) => id).filter((id) => id !== other);
  // The fallback satisfies the non-empty tuple type, so callers can rely on a first entry.
  return [first ?? 'ja', ...rest];
}

/**
 * A book with both a recording and a text counts as "audio". "text" means no recording: with audio
 * null the comparison is false === false, so the book is kept.
 */
function isOfKind({ audio }: ShelfBook, kind: Kind): boolean {
  return kind === 'all' || (kind === 'audio') === (audio !== null);
}

export function BookLibrary({ tools }: { readonly tools: BooksTools }) {
  const [langs] = useState(bookLangs);
  // Kept in state because the effect below empties tools.place.left after mounting, while later
  // renders still need the first value. The panel's wasRead compares picked with left.picked by
  // identity, so picking the same book again makes a new object and no longer counts as coming
  // back.
  const [left] = useState(tools.place.left);
  const [lang, setLang] = useState(() => left?.lang ?? pickStudyLang(langs));
  const [tab, setTab] = useState<Tab>(left?.tab ?? BOOKS_AT_FIRST.tab);
  const [typed, setTyped] = useState(left?.typed ?? '');
  const [kind, setKind] = useState<Kind>(left?.kind ?? BOOKS_AT_FIRST.kind);
  const [picked, setPicked] = useState(left?.picked ?? null);
  const own = useOwnBooks(tools.reader);
  const { shelves } = tools;

  // The note serves one return only. Without this, a later visit would again start from the old
  // place instead of the defaults.
  useEffect(() => {
    tools.place.left = null;
  }, [tools]);
  const wanted = useObservable(tools.wanted);
  // Takes the request and resets it, so that it isn't applied again on the next mount and the same
  // book can be asked for once more. The reset runs this effect again with null, which returns at
  // once.
  useEffect(() => {
    if (!wanted) return;
    setPicked(wanted);
    tools.wanted.set(null);
  }, [wanted, tools]);
  const openChapter: BooksTools['openChapter'] = async (book, ...at) => {
    // Measured before the await, since the list may be gone by the time the chapter is open. With
    // scrollHeight 5000 and scrollTop 1200, toEnd is 3800. A list at its top gives 0, which means
    // there is nothing to restore.
    const { scrollTop = 0, scrollHeight = 0 } = list.current ?? {};
    const toEnd = scrollTop > 0 ? scrollHeight - scrollTop : 0;
    const isOpen = await tools.openChapter(book, ...at);
    // Noted only on success: after a failure the learner is still on this page, and there is
    // nothing to come back to.
    if (isOpen) tools.place.left = { lang, tab, kind, typed, picked, toEnd };
    return isOpen;
  };

  const list = useRef<HTMLDivElement>(null);
  const leftToEnd = useRef(left?.toEnd ?? 0);
  // There is no dependency list on purpose: the books arrive in later renders, and each render is
  // another try. While the list is too short, say 900 high with 3800 to restore, the browser
  // clamps the negative position to 0 and the next render tries again. Once it is 5200 high,
  // scrollTop becomes 1400. Any position above 0 ends the tries, so the learner's own scrolling
  // isn't overridden.
  useLayoutEffect(() => {
    const { current } = list;
    if (!current || leftToEnd.current === 0) return;
    // The book may stand at the beginning now, too, where those are that are being read.
    if (current.scrollTop === 0) current.scrollTop = current.scrollHeight - leftToEnd.current;
    // The learner's own books come a moment later. Maybe the learner has scrolled meanwhile.
    if (current.scrollTop > 0) leftToEnd.current = 0;
  });

  // The cleanup runs before each new show and when the page unmounts, on either tab. React calls
  // leave without a receiver, so it must not depend on "this".
  useEffect(() => {
    if (tab === 'official') shelves.show(lang, typed);
    return shelves.leave;
  }, [shelves, tab, lang, typed]);

  // Picking the open book again closes its panel. The ids are compared because the cards build a
  // new PickedBook for each click.
  const pick = (next: PickedBook) => setPicked(next.book.id === picked?.book.id ? null : next);
  return (
    <SplitPage
      label="书"
      listRef={list}
      panelKey={picked?.book.id}
      panel={
        picked && (
          <BookPanel
            key={picked.book.id}
            {...picked}
            tools={{ ...tools, openChapter }}
            wasRead={picked === left?.picked}
            onRemove={own.remove}
            onClose={() => setPicked(null)}
          />
        )
      }
    >
      <PageHead title="书">
        <PillTabs
          label="书库"
          items={[
            { id: 'official', label: '官方书库' },
            { id: 'mine', label: own.books.length ? `我的书 ${own.books.length}` : '我的书' },
          ]}
          value={tab}
          onSelect={(next) => {
            // The panel is closed along with the tab change, as the picked book belongs to the
            // list that is going away.
            setTab(next);
            setPicked(null);
          }}
        />
        <TextField
          label="搜书"
          type="search"
          icon="search"
          placeholder="搜书名、作者"
          canClear
          value={typed}
          onChange={setTyped}
          className={styles.search}
        />
      </PageHead>
      {tab === 'official' ? (
        <>
          <div className={styles.filters}>
            <Select
              label="语言"
              options={langs.map((id) => ({ value: id, label: langTabLabel(id) }))}
              value={lang}
              onChoose={(id) => {
                // Narrows the chosen value to StudyLang. Any other value leaves the language as it
                // was, but the panel closes all the same.
                if (isStudyLang(id)) setLang(id);
                setPicked(null);
              }}
            />
            <PillTabs
              label="有没有真人朗读"
              isPlain
              items={[
                { id: 'all', label: '全部' },
                { id: 'audio', label: '真人朗读' },
                { id: 'text', label: '只有文字' },
              ]}
              value={kind}
              onSelect={setKind}
            />
          </div>
          {!typed.trim() && <BeingRead kind={kind} picked={picked} onPick={pick} />}
          <Shelf
            tools={tools}
            kind={kind}
            lang={lang}
            picked={picked}
            isSearch={typed.trim() !== ''}
            onPick={pick}
          />
        </>
      ) : (
        <OwnBooks own={own} picked={picked} words={typed} onPick={pick} />
      )}
    </SplitPage>
  );
}

interface PickProps {
  readonly kind: Kind;
  readonly picked: PickedBook | null;
  readonly onPick: (book: PickedBook) => void;
}

function BeingRead({ kind, picked, onPick }: PickProps) {
  // Filtered by kind but not by the chosen language, so begun books of other languages stay in
  // reach. Each card therefore gets the language stored with its entry.
  const begun = useBookShelf().filter(({ book }) => isOfKind(book, kind));
  if (begun.length === 0) return null;
  return (
    <section aria-label="在读" className={styles.begun}>
      <h2>在读</h2>
      <ul className={styles.grid}>
        {begun.map(({ book, lang }) => (
          <li key={book.id}>
            <BookCard
              book={book}
              lang={lang}
              isOpen={book.id === picked?.book.id}
              onOpen={() => onPick({ book, lang })}
              onRemove={() => void removeShelfBook(book.id)}
            />
          </li>
        ))}
      </ul>
    </section>
  );
}

interface ShelfProps extends PickProps {
  readonly tools: BooksTools;
  readonly lang: StudyLang;
  readonly isSearch: boolean;
}

function Shelf({ tools: { shelves }, kind, lang, isSearch, picked, onPick }: ShelfProps) {
  const { shelf, failed, isLoadingMore } = useObservable(shelves);
  // The kind is filtered here, among the books loaded so far. An empty result may thus change with
  // the next load, which is why the button for more is shown even under the "nothing" text.
  const books = shelf?.books.filter((book) => isOfKind(book, kind)) ?? [];
  // What is missing may be what didn't answer.
  if (failed || (shelf?.isPartial && books.length === 0)) {
    return <p className={styles.status}>书架暂时取不到，过一会儿再试</p>;
  }
  // Must come after the failure check: a failed load without a shelf would otherwise look as if it
  // were still loading.
  if (!shelf) {
    return (
      <p role="status" className={styles.status}>
        正在取书架…
      </p>
    );
  }
  // A search outranks the kind: an empty search with "audio" chosen says that nothing was found,
  // not that the page has no recordings.
  const nothing = isSearch
    ? '没搜到，换个说法试试'
    : kind === 'audio'
      ? '这一页没有真人朗读的书'
      : '这门语言暂时没有书';
  return (
    <>
      {books.length === 0 ? (
        <p className={styles.status}>{nothing}</p>
      ) : (
        <ul className={styles.grid}>
          {books.map((book) => (
            <li key={book.id}>
              <BookCard
                book={book}
                lang={lang}
                isOpen={book.id === picked?.book.id}
                onOpen={() => onPick({ book, lang })}
              />
            </li>
          ))}
        </ul>
      )}
      {shelf.more && (
        <Button
          className={styles.more}
          isOff={isLoadingMore}
          onClick={() => void shelves.loadMore()}
        >
          {isLoadingMore ? '正在取…' : '再来一些'}
        </Button>
      )}
    </>
  );
}
