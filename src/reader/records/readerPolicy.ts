/** What the server allows this account's subscriptions. */
export interface ReaderPolicy {
  /** The most subscriptions. */
  readonly sourcesLimit: number;
  /** Hosts whose articles are never fetched in full. */
  readonly noFullText?: readonly string[];
}
