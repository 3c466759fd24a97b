import type { ShowRef } from '../showTools';
import type { RecommendedSource } from './lists/recommendedLists';
import type { Recommendation } from './recommendations';

/** A recommended show, as it is looked into and subscribed to. */
export interface RecShow extends ShowRef {
  readonly genre: string | null;
  readonly total: number | null;
  readonly why: string | null;
  readonly where: string | null;
  /** What was picked stands for this one, rather than for the whole show. */
  readonly episode?: {
    readonly title: string;
    readonly imageUrl: string | null;
    readonly durationSec: number | null;
    readonly summary: string;
  };
}

export function recShowOfCard(card: Recommendation): RecShow {
  const { feedUrl, kind, genre, total, why, where, showTitle, showImage } = card;
  const { title, image, durationSec, summary } = card;
  return {
    feedUrl,
    kind,
    genre,
    total,
    why,
    where,
    title: showTitle,
    imageUrl: showImage,
    ...(title !== showTitle && { episode: { title, imageUrl: image, durationSec, summary } }),
  };
}

export const recShowOfFeatured = ({
  url,
  kind,
  title,
  why,
  where,
}: RecommendedSource): RecShow => ({
  feedUrl: url,
  kind,
  title,
  why,
  where: where ?? null,
  imageUrl: null,
  genre: null,
  total: null,
});
