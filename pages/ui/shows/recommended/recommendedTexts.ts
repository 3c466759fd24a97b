// What is said of a show that is recommended.

import type { SourceKind } from '../../../../src/reader/records';
import { countLabel } from '../../items';

export const showMetaLabel = ({
  genre,
  total,
  kind,
}: {
  readonly genre?: string;
  readonly total: number;
  readonly kind: SourceKind;
}): string => [genre, total > 0 && countLabel(kind, total)].filter(Boolean).join(' · ');

/** Why something is recommended, and where from. */
export const whyLabel = ({
  why = '',
  where = '',
}: {
  readonly why?: string;
  readonly where?: string;
}): string => (why && where ? `${where} · ${why}` : why);
