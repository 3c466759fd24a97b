import type { SourceKind } from './feed';

/** A stored feed. Times are milliseconds since the epoch. */
export interface SourceRecord {
  readonly key: string;
  readonly kind: SourceKind;
  /** The address that is fetched now; it changes when a show moves, the key does not. */
  readonly url: string;
  readonly title: string;
  readonly author: string | null;
  readonly description: string;
  readonly imageUrl: string | null;
  readonly siteUrl: string | null;
  /** A site's own icon, found in its page. */
  readonly iconUrl: string | null;
  readonly language: string | null;
  readonly etag: string | null;
  readonly lastModified: string | null;
  readonly addedAt: number;
  readonly fetchedAt: number | null;
  /** Why the last refresh failed. */
  readonly lastError: string | null;
}

/** A subscription with its counts. */
export interface ReaderSource extends SourceRecord {
  readonly total: number;
  readonly unread: number;
  /** Items for paying members only. */
  readonly membersTotal: number;
  readonly membersUnread: number;
  /** Only the newest prepared episode is kept. */
  readonly keep1: boolean;
}
