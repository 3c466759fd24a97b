/** A new subscription would pass the limit. Only the message crosses the bridge. */
export class SourcesFull extends Error {
  override readonly name = 'SourcesFull';
  constructor(readonly limit: number) {
    super(`sources-full:${limit}`);
  }
}
