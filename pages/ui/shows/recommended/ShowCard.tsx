/*
 * Draws a proposed show with its cover, the reason to try it and a subscribe chip. The list entry
 * has no cover of its own, so the card looks the show up among the loaded recommendations and
 * tints itself by the image found there.
 */
import { useState } from 'react';
import { CoverImage, useCardTint } from '../../cards';
import { StudyText, useChosenStudyLang } from '../../kit';
import { SubscribeChip, type SubscribeState } from '../../subscriptions';
import type { RecommendedSource } from './lists/recommendedLists';
import styles from './ShowCard.module.css';
import { useRecommendations } from './useRecommendations';

interface ShowCardProps {
  readonly show: RecommendedSource;
  readonly sub: SubscribeState | undefined;
  readonly onSubscribe: () => void;
}

/** The show's own cover, once it is known. It stays when the show is subscribed to. */
function useShowImage(feedUrl: string): string | null {
  const lang = useChosenStudyLang();
  const [image, setImage] = useState<string | null>(null);
  // Addresses are compared as written, which works because a recommendation made from a list entry
  // keeps that entry's url unchanged.
  const found = useRecommendations(true, lang)?.find((rec) => rec.feedUrl === feedUrl)?.showImage;
  // Setting state while rendering makes React render again at once; the comparison ends that loop.
  // Once subscribed to, the show drops out of the recommendations and nothing is found, so the
  // last image stays.
  if (found && found !== image) setImage(found);
  return image;
}

/** A show to begin with. */
export function ShowCard({ show, sub, onSubscribe }: ShowCardProps) {
  const { kind, title, url, why } = show;
  const image = useShowImage(url);
  const tint = useCardTint(image, title);
  return (
    <article className={styles.card} style={tint ? { background: tint } : {}}>
      <CoverImage
        key={image}
        src={image}
        title={title}
        isRound={kind === 'youtube'}
        className={styles.cover}
      />
      <StudyText look="title" lines={2} className={styles.title}>
        {title}
      </StudyText>
      <p className={styles.why}>{why}</p>
      <SubscribeChip
        title={title}
        sub={sub}
        className={styles.subscribe}
        onSubscribe={onSubscribe}
      />
    </article>
  );
}
