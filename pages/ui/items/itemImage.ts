// Which picture an episode, a video or an article has: its own, or that of its show.
import type { ReaderItem, SourceKind } from '../../../src/reader/records';

type Pictures = Pick<ReaderItem, 'imageUrl' | 'sourceImage'>;

export const itemImageOf = ({ imageUrl, sourceImage }: Pictures): string | null =>
  imageUrl ?? sourceImage;

/** On a card, which has a small picture of its show, too. */
export const cardImageOf = (item: Pictures & Pick<ReaderItem, 'kind'>): string | null =>
  item.kind === 'episode' ? itemImageOf(item) : item.imageUrl;

/** On the card of a show that is recommended: the newest item's, unless it is a site's own again. */
export const recommendedImageOf = ({
  kind,
  image,
  showImage,
}: {
  readonly kind: SourceKind;
  readonly image?: string | null;
  readonly showImage?: string | null;
}): string | null => (image && (kind !== 'site' || image !== showImage) ? image : null);
