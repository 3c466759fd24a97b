import { shownDescription, shownName } from '../../../src/reader/longestShownTexts';
import type { SourceKind, SourceRecord, SyncRow } from '../../../src/reader/records';
import type { SqlRow } from '../../data/database';
import { numberOrNull, textOrNull } from '../values';

export const sourceRecord = (row: SqlRow): SourceRecord => ({
  key: String(row.key),
  kind: row.kind as SourceKind,
  url: String(row.url),
  title: shownName(String(row.title)),
  author: row.author === null ? null : shownName(String(row.author)),
  description: shownDescription(String(row.description)),
  imageUrl: textOrNull(row.image_url),
  siteUrl: textOrNull(row.site_url),
  iconUrl: textOrNull(row.icon_url),
  language: textOrNull(row.language),
  etag: textOrNull(row.etag),
  lastModified: textOrNull(row.last_modified),
  addedAt: Number(row.added_at),
  fetchedAt: numberOrNull(row.fetched_at),
  lastError: textOrNull(row.last_error),
});

/** A subscription as devices tell it each other. */
export const syncedSource = ({ key, kind, url, title, added_at }: SqlRow): SyncRow => ({
  kind: 'source',
  key: String(key),
  value: { kind, url, title, addedAt: added_at },
  // A look at the feed may find a new title, but takes back no unsubscribing on another machine.
  at: Number(added_at),
});
