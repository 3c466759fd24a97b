/*
 * Lists the items of a show as rows of one height, drawn by `VirtualRows` within a scroller that
 * the caller owns. For each row `episodeAction` decides what a press does: with an action the row
 * is a button with an icon, without one it is a plain block with the same texts. Which handlers
 * the caller passes therefore decides which rows can be pressed.
 */
import type { RefObject } from 'react';
import { localizeWith } from '../../../../src/i18n';
import type { BrowseItem, SourceKind } from '../../../../src/reader/records';
import { minutesLabel, ROW_HEIGHTS } from '../../items';
import { Icon, onFirstClick, StudyText, VirtualRows } from '../../kit';
import { episodeAction } from '../episodeAction';
import styles from './ShowEpisodes.module.css';

interface EpisodeListProps {
  readonly label: string;
  /** What scrolls; the list may stand below other things in it. */
  readonly scroller: RefObject<HTMLElement | null>;
  readonly kind: SourceKind;
  readonly items: readonly BrowseItem[];
  /** The language of the texts; the studied one by default. */
  readonly lang?: string;
  /** The sound that plays now. */
  readonly playingUrl: string | null;
  /**
   * Compared by identity, so it has to be an object out of `items`, not a copy.
   */
  readonly current?: BrowseItem;
  readonly onListen: (item: BrowseItem) => void;
  /**
   * If this or the next handler is left out, items that only have a link of that kind can't be
   * pressed.
   */
  readonly onWatch?: ((address: string) => void) | null;
  readonly onOpenUrl?: (address: string) => void;
}

/** The items of a show in a narrow place. */
export function EpisodeList(props: EpisodeListProps) {
  const { label, scroller, items } = props;
  // Rows are keyed by position, so items with equal titles or addresses don't clash.
  return (
    <VirtualRows
      label={label}
      scroller={scroller}
      rows={items.map((item, index) => ({ item, index }))}
      keyOf={({ index }) => String(index)}
      heightOf={() => ROW_HEIGHTS.besideShows}
      render={({ item }) => <EpisodeRow {...props} item={item} />}
    />
  );
}

function EpisodeRow({
  item,
  kind,
  lang,
  playingUrl,
  current,
  onListen,
  onWatch,
  onOpenUrl,
}: EpisodeListProps & { readonly item: BrowseItem }) {
  const { title, durationSec, audioUrl } = item;
  // With nothing playing `playingUrl` is null, and so is the address of an item without sound; the
  // first test keeps such rows from looking as if they played.
  const isPlaying = audioUrl !== null && audioUrl === playingUrl;
  const act = episodeAction(kind, item, {
    listen: onListen,
    watch: onWatch ?? null,
    open: onOpenUrl,
  });
  const texts = (
    <>
      <StudyText isCut lang={lang} className={styles.title}>
        {title}
      </StudyText>
      {durationSec ? <span className={styles.length}>{minutesLabel(durationSec)}</span> : null}
    </>
  );
  // Shared by both forms of the row. `|| undefined` makes React leave the attributes out, where
  // false would be written as the text "false".
  const state = {
    className: styles.row,
    'aria-current': item === current || undefined,
    'data-playing': isPlaying || undefined,
  };
  if (!act) return <div {...state}>{texts}</div>;
  // Only sound gets a label of its own, which says whether a press plays or pauses; other buttons
  // are named by the title and length inside them.
  return (
    <button
      type="button"
      {...state}
      aria-label={
        audioUrl ? localizeWith(isPlaying ? '暂停 {s}' : '播放 {s}', { s: title }) : undefined
      }
      onClick={onFirstClick(act)}
    >
      <Icon
        name={isPlaying ? 'pause' : !audioUrl && kind === 'site' ? 'external' : 'play'}
        size={16}
      />
      {texts}
    </button>
  );
}
