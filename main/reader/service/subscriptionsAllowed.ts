/** How many subscriptions are allowed, unless the account says otherwise. */
export const SUBSCRIPTIONS_ALLOWED = 50;

/** A new subscription would pass the limit. Only the message crosses the bridge. */
export class SourcesFull extends Error {
  override readonly name = 'SourcesFull';
  constructor(readonly limit: number) {
    super(`sources-full:${limit}`);
  }
}
