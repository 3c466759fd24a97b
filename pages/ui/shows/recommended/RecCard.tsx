/*
 * Draws one recommendation as a waterfall card. Where there is a picture, it carries the duration
 * badge; otherwise a few lines of text take its place. The source row names the show and holds the
 * subscribe chip, which needs both a callback and a card that is not compact. How far a
 * subscription has come is the parent's to keep and arrives as a prop.
 */
import { formatDuration } from '../../../../src/core/minutesAndSeconds';
import { CardPicture, CardSource, useCardTint, WaterfallCard } from '../../cards';
import { DESCRIPTION_LINES, recommendedImageOf } from '../../items';
import { Icon, PictureBadge, StudyText } from '../../kit';
import { SubscribeChip, type SubscribeState } from '../../subscriptions';
import styles from './RecCard.module.css';
import type { Recommendation } from './recommendations';

interface RecCardProps {
  readonly rec: Recommendation;
  readonly sub?: SubscribeState;
  /** The language of its texts; the one studied by default. */
  readonly lang?: string;
  /** Only to be looked at. */
  readonly isCompact?: boolean;
  readonly onPick?: () => void;
  readonly onSubscribe?: () => void;
}

/**
 * Looked up by the recommendation's kind, so a new kind of source needs an entry here too.
 */
const SHAPES = { youtube: 'wide', podcast: 'square', site: 'landscape' } as const;

/** A show that could be subscribed to, by its newest item. */
export function RecCard({ rec, sub, lang, isCompact, onPick, onSubscribe }: RecCardProps) {
  // A duration of null or 0 gets no badge, and an empty summary gives way to the show's title.
  const { kind, title, image, showTitle, showImage, durationSec, summary } = rec;
  const tint = useCardTint(image ?? showImage, showTitle);
  // recCardHeight asks the same function, so the estimated height and the drawn card agree on
  // whether there is a picture.
  const picture = recommendedImageOf(rec);
  const isRound = kind === 'youtube';
  return (
    <WaterfallCard
      tint={tint}
      title={title}
      lang={lang}
      isCompact={isCompact}
      onPick={onPick}
      picture={
        picture && (
          <CardPicture src={picture} shape={SHAPES[kind]} title={showTitle} lang={lang}>
            {durationSec ? (
              <PictureBadge>
                <Icon name={isRound ? 'video' : 'headphones'} size={12} />
                <span>{formatDuration(durationSec)}</span>
              </PictureBadge>
            ) : null}
          </CardPicture>
        )
      }
      source={
        <CardSource image={showImage} title={showTitle} lang={lang} isRound={isRound}>
          {onSubscribe && !isCompact && (
            <SubscribeChip title={showTitle} sub={sub} onSubscribe={onSubscribe} />
          )}
        </CardSource>
      }
    >
      {!picture && (
        <StudyText lang={lang} lines={DESCRIPTION_LINES.card} className={styles.summary}>
          {summary || showTitle}
        </StudyText>
      )}
    </WaterfallCard>
  );
}
