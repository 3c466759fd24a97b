/*
 * Turns an item into a card of the waterfall in one of three forms: a quote under a small tag, a
 * picture with marks on it, or a summary. A quote wins over a picture, and a picture over the
 * summary. `ItemCard` makes that choice and fills the slots of `WaterfallCard`, which looks after
 * the frame, the menu and opening. The source line is common to all three, though the count of
 * colloquial points joins it only beside a quote.
 */
import { memo, type ReactNode } from 'react';
import { formatDuration } from '../../../src/core/minutesAndSeconds';
import type { ReaderItem } from '../../../src/reader/records';
import {
  cardImageOf,
  DESCRIPTION_LINES,
  episodeState,
  firstLineOf,
  kindIcon,
  lengthBadge,
  lengthText,
  MembersOnlyBadge,
  shownProgress,
} from '../items';
import { Icon, type MarkedLine, PictureBadge, PictureProgress, StudyText, UnreadDot } from '../kit';
import { isNewUnread } from '../stores/reader';
import { CardPicture } from './CardPicture';
import { CardSource } from './CardSource';
import { useCardTint, usePointCount } from './cardFacts';
import styles from './ItemCard.module.css';
import { QuoteText } from './QuoteText';
import { WaterfallCard } from './WaterfallCard';

/** An item, and how many others of its source and day stand behind it. */
export interface CardItem extends ReaderItem {
  /**
   * With 0 the card stands alone; 3 makes the frame look stacked and adds `+3 集` to the source
   * line.
   */
  readonly more: number;
}

interface ItemCardProps {
  readonly item: CardItem;
  /** One sentence of its transcript. */
  readonly quote: string | undefined;
  /**
   * Where the colloquial expressions lie in `quote`; it is used only together with one.
   */
  readonly line: Pick<MarkedLine, 'hits' | 'blocks'> | undefined;
  readonly colors?: Readonly<Record<string, string>>;
  /** The language of its source. */
  readonly lang: string;
  /**
   * A function, not a node: `WaterfallCard` calls it once pointer or focus is on the card, so
   * untouched cards don't build their menus.
   */
  readonly menu: () => ReactNode;
  /**
   * Leaves out both the menu and the button that opens the card, so `onPick` isn't called.
   */
  readonly isCompact?: boolean;
  readonly onPick: () => void;
}

/**
 * Looked up by `kind` without a fallback, so a new kind needs its entry here.
 */
const SHAPES = { video: 'wide', episode: 'square', article: 'landscape' } as const;

/** An episode by what is said in it, else by its picture, else by its first words. */
export const ItemCard = memo(function ItemCard(props: ItemCardProps) {
  const { item, quote, line, colors, lang, menu, isCompact, onPick } = props;
  const { key, kind, title, sourceTitle, sourceImage, more } = item;
  const image = cardImageOf(item);
  // A quoted card doesn't show the item's own picture, so its ground follows the source's cover.
  // Otherwise the item's image decides, with the source's in its place where there is none.
  const tint = useCardTint(quote ? sourceImage : (image ?? sourceImage), sourceTitle);
  // Hooks must run on each render, so this one is called without a quote too and is told so by its
  // last argument.
  const points = usePointCount(key, lang, quote !== undefined);
  // Depends on there being an address, not on its loading: a picture that breaks later leaves its
  // place with a letter in it, and the card doesn't change into a summary.
  const hasPicture = quote === undefined && image !== null;
  return (
    <WaterfallCard
      tint={tint}
      more={more}
      title={title}
      lang={lang}
      menu={menu}
      isCompact={isCompact}
      onPick={onPick}
      picture={
        hasPicture && (
          <CardPicture src={image} shape={SHAPES[kind]} title={sourceTitle} lang={lang}>
            <PictureMarks item={item} />
          </CardPicture>
        )
      }
      source={
        <CardSource image={sourceImage} title={sourceTitle} lang={lang} isRound={kind === 'video'}>
          {more > 0 && <span className={styles.more}>{`+${more} 集`}</span>}
          {quote !== undefined && points > 0 && (
            <span title={`口语点 ${points}`} className={styles.points}>
              <Icon name="colloquial" size={13} />
              <span className="read-out">口语点</span>
              {points}
            </span>
          )}
          {isNewUnread(item, Date.now()) && <UnreadDot />}
        </CardSource>
      }
    >
      {quote !== undefined ? (
        <>
          <QuoteTag item={item} />
          <QuoteText text={quote} line={line} lang={lang} colors={colors} />
        </>
      ) : (
        !hasPicture && <Summary item={item} lang={lang} />
      )}
    </WaterfallCard>
  );
});

function PictureMarks({ item }: { readonly item: ReaderItem }) {
  const length = lengthBadge(item);
  // Null is the only value that leaves the bar out; a share of 0 still draws one.
  const progress = shownProgress(item);
  return (
    <>
      {item.membersOnly && (
        <span className={styles.members}>
          <MembersOnlyBadge item={item} />
        </span>
      )}
      {length && (
        <PictureBadge>
          <Icon name={kindIcon(item.kind)} size={12} />
          <span>{length}</span>
        </PictureBadge>
      )}
      {progress !== null && <PictureProgress share={progress} />}
    </>
  );
}

function QuoteTag({ item: { episode, durationSec } }: { readonly item: ReaderItem }) {
  // With neither number nor length, only the headphones would be left. An episode number of 0 is
  // shown, while a duration of 0 counts as unknown.
  if (episode === null && !durationSec) return null;
  return (
    <p data-no-i18n="" className={styles.tag}>
      {episode !== null && <span>{`#${episode} ·`}</span>}
      <Icon name="headphones" size={13} />
      {durationSec ? <span>{formatDuration(durationSec)}</span> : null}
    </p>
  );
}

function Summary({ item, lang }: { readonly item: ReaderItem; readonly lang: string }) {
  const length = lengthText(item);
  // Either this or a length is enough for the tag line; without both it is left out, so the icon
  // doesn't stand there alone.
  const isBusy = episodeState(item) === 'busy';
  const firstLine = firstLineOf(item.summary);
  return (
    <>
      {(length || isBusy) && (
        <p className={styles.tag}>
          <Icon name={kindIcon(item.kind)} size={13} />
          {length && <span>{length}</span>}
          {isBusy && <span>· 取全文中</span>}
        </p>
      )}
      {firstLine && (
        <StudyText lang={lang} lines={DESCRIPTION_LINES.card} className={styles.summary}>
          {firstLine}
        </StudyText>
      )}
    </>
  );
}
