/*
 * Shows the library's films in sections, with what to go on watching above them and what was
 * opened lately below. The scan comes from the store and the recent cards from the player's state;
 * `matchRecent` joins the two by path, so a card gets its show's picture and a show its card's
 * progress. A search replaces all the sections with its hits. The searched text and the scroll
 * position are also written into `place`, which belongs to the caller and so outlives this
 * component.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import { localize, localizeWith } from '../../../../src/i18n';
import type { LibraryShow } from '../../../../src/local/films';
import { revealInFolderLabel } from '../../../../src/platform/systemWords';
import {
  ContextMenu,
  DottedTexts,
  Empty,
  Icon,
  MenuItem,
  PillTabs,
  useObservable,
} from '../../kit';
import { RecentList } from '../page/RecentList';
import type { LocalSession } from '../player/localSession';
import type { LocalPlayerState } from '../player/playerState';
import { cardsToGoOnWith, type RecentCard, recentGroups } from '../recentlyWatched';
import { LibraryHeader } from './LibraryHeader';
import type { LibraryState, LibraryStore } from './libraryStore';
import styles from './MediaLibrary.module.css';
import { captionOf, type PictureSource, Tile } from './ShowTile';
import { findShows, groupShows } from './showSections';
import { useSectionSpy } from './useSectionSpy';

/** How the library was left, for when the learner comes back from a show. */
export interface LibraryPlace {
  /** What was searched. */
  text: string;
  /**
   * The `scrollTop` of the scroll area, in pixels.
   */
  top: number;
}

interface MediaLibraryProps {
  readonly store: LibraryStore;
  readonly place: LibraryPlace;
  readonly session: LocalSession;
  readonly player: LocalPlayerState;
  readonly pictures: PictureSource;
  readonly openShow: (show: LibraryShow) => void;
  readonly reveal: Bridge['fs']['reveal'];
}

/**
 * The same name can be spelled composed or decomposed. Both sides of a comparison have to go
 * through this, or such paths don't match.
 */
const nfc = (path: string) => path.normalize('NFC');

/** Joins what was opened lately with what the library knows. */
function matchRecent(shows: readonly LibraryShow[], recent: readonly RecentCard[]) {
  // A show that opens as a folder is found by that folder, one that opens as files by each of its
  // files. If two shows share a path, the later one has it.
  const byPath = new Map<string, LibraryShow>();
  for (const show of shows) {
    const { open } = show;
    for (const path of open.kind === 'folder' ? [open.path] : open.paths) {
      byPath.set(nfc(path), show);
    }
  }
  const showOf = new Map<RecentCard, LibraryShow>();
  const progressOf = new Map<LibraryShow, string>();
  for (const card of recent) {
    // The first path of the card that the library knows decides. Cards from elsewhere get no entry
    // and are drawn without a show.
    const found = card.paths.map((path) => byPath.get(nfc(path))).find(Boolean);
    if (!found) continue;
    showOf.set(card, found);
    // Several cards can belong to one show, for example when two of its files were opened
    // separately. The first one with a progress wins, so the order of `recent` matters.
    if (card.progress && !progressOf.has(found)) progressOf.set(found, card.progress);
  }
  return { showOf, progressOf };
}

function shareOf(progress: string | undefined): number | undefined {
  // "3/12" gives 0.25. A missing progress, one that isn't two numbers, or a 0 on either side gives
  // undefined, and the tile then has no bar.
  const [at, of] = (progress ?? '').split('/').map(Number);
  return at && of ? at / of : undefined;
}

/** The first scan: what will be here, and how far it is. */
function FirstScan({ state: { scan, progress } }: { readonly state: LibraryState }) {
  // The last part of the path that isn't empty: "D:\Films\" gives "Films" despite the separator at
  // its end. Before the scan reports progress, the first known folder's name stands in.
  const folder = progress?.root.split(/[\\/]/).findLast(Boolean) ?? scan?.roots[0]?.name;
  return (
    <>
      <p role="status" className={styles.scanning}>
        {localizeWith('正在扫 {s}… 已找到 {n} 部', {
          s: folder ?? localize('媒体库'),
          n: progress?.found ?? 0,
        })}
      </p>
      {[0, 1].map((section) => (
        <ul key={section} aria-hidden="true" className={styles.tiles}>
          {[0, 1, 2, 3, 4, 5].map((tile) => (
            <li key={tile} className={styles.waiting} />
          ))}
        </ul>
      ))}
    </>
  );
}

/** The shows and films of the library folders, what was begun first. */
export function MediaLibrary(props: MediaLibraryProps) {
  const { store, place, session, player, pictures, openShow, reveal } = props;
  const state = useObservable(store);
  const area = useRef<HTMLDivElement>(null);
  // `place.text` is just the starting value; from then on typing updates both, the state to draw
  // and `place` to remember.
  const [text, setText] = useState(place.text);
  const [menu, setMenu] = useState<{ path: string; x: number; y: number } | null>(null);
  const { scan, isScanning } = state;
  // No scan yet, one that was never finished, or no folders. While this holds and there are no
  // shows, placeholders stand in for the tiles and the header doesn't show its turning sign.
  const isFirst = !scan || scan.scannedAt === 0 || scan.roots.length === 0;
  const shows = scan?.shows ?? [];
  const { showOf, progressOf } = matchRecent(shows, player.recent);
  // Spaces alone don't count as a search, though the field keeps them as typed.
  const wanted = text.trim();
  const found = wanted ? findShows(shows, wanted) : [];

  const continued = cardsToGoOnWith(player.recent);
  const recent = recentGroups(player.recent);
  const sections = scan ? groupShows(scan) : [];
  // The ids here are the same as the `data-section` values below, and in the same order. A section
  // added in one place needs its counterpart in the other, or its tab and its part of the page no
  // longer belong together.
  const parts = [
    ...(continued.length > 0 ? [{ id: 'continued', name: '继续看', count: continued.length }] : []),
    ...sections.map(({ id, name, shows: { length } }) => ({ id, name, count: length })),
    ...recent.map(({ id, name, cards }) => ({ id, name, count: cards.length })),
  ];
  const spy = useSectionSpy(
    area,
    parts.map(({ id }) => id),
  );

  // A layout effect runs before the browser paints, so the list doesn't flash at its top first.
  // Scrolling changes a member of `place` and not the object itself, so it doesn't start this
  // again.
  useLayoutEffect(() => {
    if (area.current) area.current.scrollTop = place.top;
  }, [place]);

  // Used for the sections and for the search hits alike. The key takes root and path together, so
  // the same path under two roots doesn't clash.
  const tileOf = (show: LibraryShow) => (
    <Tile
      key={`${show.root} ${show.path}`}
      show={show}
      title={show.display}
      path={show.path}
      caption={captionOf(show, progressOf.get(show))}
      from={pictures}
      onOpen={() => openShow(show)}
      onMenu={(x, y) => setMenu({ path: show.path, x, y })}
    />
  );

  function missingShows() {
    // Shows that are known stay in view during a new scan. Without them, a first or running scan
    // gets the placeholders, and after it the text depends on whether at least one folder could be
    // read.
    if (shows.length > 0) return null;
    if (isFirst || isScanning) return <FirstScan state={state} />;
    // `scan` can't be null here, since `isFirst` covers that case and has returned already.
    const canRead = scan.roots.some(({ ok }) => ok);
    return (
      <Empty icon="video" text={canRead ? '这些文件夹里还没有视频' : '媒体库文件夹现在读不到'} />
    );
  }

  const heading = (name: string, count: number) => (
    <h2 className={styles.heading}>
      <span>{name}</span>
      <span className={styles.count}>{count}</span>
    </h2>
  );

  return (
    <main className={styles.page}>
      <div className={styles.top}>
        <LibraryHeader
          store={store}
          state={state}
          session={session}
          reveal={reveal}
          text={text}
          isRenewing={isScanning && (!isFirst || shows.length > 0)}
          onSearch={(typed) => {
            // Written before the state so that the search is still there when the learner returns
            // from a show.
            place.text = typed;
            setText(typed);
          }}
        />
        {!wanted && parts.length > 1 && (
          <PillTabs
            label="分区"
            role="group"
            items={parts.map(({ id, name, count }) => ({
              id,
              label: (
                <>
                  <span>{name}</span> {count}
                </>
              ),
            }))}
            value={spy.current}
            onSelect={spy.show}
            className={styles.tabs}
          />
        )}
      </div>
      <div
        ref={area}
        data-scroll=""
        className={styles.area}
        onScroll={({ currentTarget }) => {
          // Changes `place` directly, without state: drawing the page anew on each scroll event
          // would be wasted work.
          place.top = currentTarget.scrollTop;
        }}
      >
        {player.openError !== null && (
          <p role="alert" className={styles.error}>
            <Icon name="failed" />
            <span>{player.openError}</span>
          </p>
        )}
        {wanted ? (
          <section className={styles.section}>
            {heading('搜索结果', found.length)}
            {found.length > 0 ? (
              <ul className={styles.tiles}>{found.map(tileOf)}</ul>
            ) : (
              <p className={styles.nothing}>没找到</p>
            )}
          </section>
        ) : (
          <>
            {continued.length > 0 && (
              <section data-section="continued" className={styles.section}>
                {heading('继续看', continued.length)}
                <ul className={`${styles.tiles} ${styles.continued}`}>
                  {continued.map((card) => (
                    <Tile
                      key={card.id}
                      show={showOf.get(card)}
                      title={showOf.get(card)?.display ?? card.name}
                      caption={
                        <DottedTexts
                          texts={[card.progress ?? card.detail, card.ago].filter(Boolean)}
                        />
                      }
                      share={shareOf(card.progress)}
                      from={pictures}
                      onOpen={() => void session.openRecent(card.id)}
                    />
                  ))}
                </ul>
              </section>
            )}
            {sections.map((section) => (
              <section key={section.id} data-section={section.id} className={styles.section}>
                {heading(section.name, section.shows.length)}
                <ul className={styles.tiles}>{section.shows.map(tileOf)}</ul>
              </section>
            ))}
            {missingShows()}
            {recent.map((group) => (
              <section key={group.id} data-section={group.id} className={styles.section}>
                <RecentList {...group} session={session} />
              </section>
            ))}
          </>
        )}
      </div>
      {menu && (
        <ContextMenu
          pointX={menu.x}
          pointY={menu.y}
          label="更多"
          onClose={() => setMenu(null)}
          items={(close) => (
            <MenuItem
              icon="folderOpen"
              onClick={() => {
                // `menu.path` is read from this rendering, so closing first, which sets the state
                // to null, doesn't lose it.
                close();
                void reveal(menu.path);
              }}
            >
              {revealInFolderLabel()}
            </MenuItem>
          )}
        />
      )}
    </main>
  );
}
