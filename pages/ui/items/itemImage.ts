import type { SourceKind } from '../../../src/reader/records';

/** The picture of an item, unless it is a site's own again. */
export const itemImageOf = ({
  kind,
  image,
  showImage,
}: {
  readonly kind: SourceKind;
  readonly image?: string | null;
  readonly showImage?: string | null;
}): string | null => (image && (kind !== 'site' || image !== showImage) ? image : null);
