/*
 * Renders the page of one show: a header with cover, facts, description and buttons, then its
 * items in a virtual list. The show passed in supplies kind, title and image until the browse
 * answer comes and takes over. The main element is the one scroller, shared by the browse hook,
 * the virtual list and the effect that keeps the scroll position in the caller's place. Rows and
 * the large button get their handlers from the same action builder, so an item opens the same way
 * from both.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import type { BrowseItem } from '../../../../src/reader/records';
import {
  countLabel,
  countWithMore,
  type DatedRow,
  HEADING_HEIGHTS,
  kindIcon,
  ROW_HEIGHTS,
  showAllLabel,
  showRows,
} from '../../items';
import {
  Button,
  CoverThumb,
  DottedTexts,
  Empty,
  Problem,
  Skeleton,
  StudyText,
  VirtualRows,
} from '../../kit';
import { useNowPlaying } from '../../listening';
import {
  episodeAction,
  KIND_TEXTS,
  type ShowRef,
  SubscribeButton,
  useShowBrowse,
  useShowTools,
  useTryListen,
} from '../../shows';
import { Description } from './Description';
import styles from './ShowPage.module.css';
import { EpisodeRow, SiteRow, VideoRow } from './ShowRows';

/** A month can come twice in a feed that isn't in order. */
const keyOf = (row: DatedRow<BrowseItem>) => `${'heading' in row ? 'g' : 'i'}:${row.index}`;

/** Where a show's list was scrolled to, for who comes back from one of its episodes. */
export interface ShowPlace {
  /**
   * Compared by identity, so a place counts just for the very object it was kept with.
   */
  readonly show: ShowRef;
  /**
   * Pixels from the top, as the scroller's scrollTop gives them.
   */
  readonly top: number;
}

interface ShowPageProps {
  readonly show: ShowRef;
  /**
   * Handed in by the caller rather than held here, so that it can outlive the page.
   */
  readonly place: { current: ShowPlace | null };
}

/** A show with everything in it, subscribed to or not. */
export function ShowPage({ show, place }: ShowPageProps) {
  const { player, openUrl, watcher } = useShowTools();
  const scroller = useRef<HTMLElement>(null);
  const { found, done, items, more, isLoadingMore, retry } = useShowBrowse(show.feedUrl, scroller);
  // A layout effect runs before the browser paints, so coming back doesn't flash the top of the
  // list first. It waits for found, because without the rows the page is too short to be scrolled.
  useLayoutEffect(() => {
    const page = scroller.current;
    if (!page || !found) return undefined;
    // The place of another show is not applied; the first scroll here overwrites it.
    if (place.current?.show === show) page.scrollTop = place.current.top;
    const keep = () => {
      place.current = { show, top: page.scrollTop };
    };
    page.addEventListener('scroll', keep, { passive: true });
    return () => page.removeEventListener('scroll', keep);
  }, [found, show, place]);
  // Remembers a subscription made on this page, so the large button changes its look without
  // waiting for found to carry a key.
  const [isSubscribed, setIsSubscribed] = useState(false);
  const kind = found?.kind ?? show.kind;
  // An empty title falls back to the known one as well; the image and the kind fall back on null
  // or undefined alone.
  const title = found?.title || show.title;
  const image = found?.imageUrl ?? show.imageUrl;
  const texts = KIND_TEXTS[kind];
  const { item: heard, playing } = useNowPlaying(player);
  // Null unless something is playing, so an episode that is merely loaded isn't marked.
  const playingUrl = playing ? (heard?.audioUrl ?? null) : null;
  const listen = useTryListen({ url: found?.url, title, image });
  // Takes undefined too, for the large button while the list is still empty.
  const actionOf = (item: BrowseItem | undefined) =>
    episodeAction(kind, item, { listen, watch: watcher(), open: openUrl });

  // The first item counts as the latest; its date isn't looked at.
  const [latest] = items;
  const openLatest = actionOf(latest);
  // Without the first check an item that has no audio would match while nothing plays, as both
  // sides are null, and the button would offer a pause.
  const isLatestPlaying = Boolean(latest?.audioUrl) && latest?.audioUrl === playingUrl;
  const hasSubscription = isSubscribed || Boolean(found?.subscribedKey);
  // Built from the items loaded so far, so it can change as more of them come.
  const count = countWithMore(items.length, more);

  // Headings and items come mixed in one list, and the test for a heading also narrows the type.
  // The switch has no default, so a new kind needs its own case here, or its rows stay blank.
  function renderRow(row: DatedRow<BrowseItem>) {
    if ('heading' in row) return <h3 className={styles.group}>{row.heading}</h3>;
    const { item } = row;
    const onOpen = actionOf(item);
    switch (kind) {
      case 'youtube':
        return <VideoRow item={item} onOpen={onOpen} />;
      case 'site':
        return <SiteRow item={item} onOpen={onOpen} />;
      case 'podcast': {
        // The null check keeps episodes without audio from being marked while playingUrl is null.
        const isPlaying = item.audioUrl !== null && item.audioUrl === playingUrl;
        return <EpisodeRow item={item} isPlaying={isPlaying} onListen={onOpen} />;
      }
    }
  }

  return (
    <main ref={scroller} aria-label={title} className={styles.page}>
      <header className={styles.header}>
        <CoverThumb
          key={image}
          src={image}
          title={title}
          size={kind === 'site' ? 56 : 96}
          isRound={kind === 'youtube'}
          radius={6}
        />
        <div className={styles.about}>
          <h1>
            <StudyText look="title">{title}</StudyText>
          </h1>
          <p className={styles.facts}>
            <DottedTexts
              texts={[
                found?.author && found.author !== title && <StudyText>{found.author}</StudyText>,
                texts.kind,
                found && countLabel(kind, count),
              ]}
            />
          </p>
          {!done && (
            // The buttons below keep their place when the description comes.
            <div aria-hidden="true" className={styles.coming}>
              <Skeleton lines={[100, 64]} />
            </div>
          )}
          {found?.description && <Description title={title} text={found.description} />}
          <div className={styles.buttons}>
            {openLatest && (
              <Button
                size="large"
                kind={hasSubscription ? 'primary' : 'plain'}
                icon={isLatestPlaying ? 'pause' : 'play'}
                onClick={openLatest}
              >
                {isLatestPlaying ? '暂停' : texts.latest}
              </Button>
            )}
            <SubscribeButton
              url={found?.url || show.feedUrl}
              title={title}
              subscribedKey={found?.subscribedKey ?? null}
              isPrimary
              size="large"
              onSubscribed={() => setIsSubscribed(true)}
            />
          </div>
        </div>
      </header>
      {!done && (
        <p role="status" className={styles.status}>
          正在取…
        </p>
      )}
      {done && !found && (
        <Problem
          text={texts.failed}
          action={
            <Button icon="reload" onClick={retry}>
              再试一次
            </Button>
          }
        />
      )}
      {found && kind !== 'podcast' && (
        <p className={styles.count}>
          <span>{texts.noun}</span>
          <span>{count}</span>
        </p>
      )}
      {found && items.length === 0 && <Empty icon={kindIcon(kind)} text={texts.empty} />}
      {found && items.length > 0 && (
        <VirtualRows
          label={showAllLabel(kind)}
          scroller={scroller}
          rows={showRows(kind, items, Date.now())}
          keyOf={keyOf}
          heightOf={(row) => ('heading' in row ? HEADING_HEIGHTS.show : ROW_HEIGHTS.show[kind])}
          render={renderRow}
        />
      )}
      {isLoadingMore && (
        <p role="status" className={styles.status}>
          正在取更多…
        </p>
      )}
    </main>
  );
}
