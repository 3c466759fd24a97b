/** What the learner switched for one source on this machine. What was never chosen is off. */
export interface SourceSwitches {
  /** New episodes are prepared, new articles fetched, without being asked for. */
  readonly prep?: boolean;
  /** Only the newest prepared episode is kept. */
  readonly keep1?: boolean;
  /** New items are announced by the system. */
  readonly note?: boolean;
}
