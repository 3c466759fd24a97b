// What is said of a show that is recommended.
import type { SourceKind } from '../../../../src/reader/records';

const COUNT_UNITS = { podcast: '集', youtube: '个视频', site: '篇' } as const;

export const showMetaLabel = ({
  genre,
  total,
  kind,
}: {
  readonly genre?: string;
  readonly total: number;
  readonly kind: SourceKind;
}): string => [genre, total > 0 && `${total} ${COUNT_UNITS[kind]}`].filter(Boolean).join(' · ');

/** Why something is recommended, and where from. */
export const whyLabel = ({
  why = '',
  where = '',
}: {
  readonly why?: string;
  readonly where?: string;
}): string => (why && where ? `${where} · ${why}` : why);
