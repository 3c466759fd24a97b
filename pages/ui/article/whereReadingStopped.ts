import { resumePosition } from '../../../src/core/whereToGoOn';
import type { StoredItem } from '../../../src/reader/records';
import type { ArticleDoc, ArticleReader, ScrolledPlace } from './aloud/articleReader';
import { AWAY_AFTER_MS, FAR_LINES, READ_AFTER_MS, READ_FAR_AFTER_MS } from './countsAsRead';

/** Notes where the learner reads, to go on there the next time. */
export interface PlaceKeeper {
  /**
   * An article or a chapter has been opened. At a glance, its first place is none to note; of what is
   * looked up, only a line that the learner goes to. `linesRead` is what the host knows.
   */
  begin(opened: {
    readonly isGlance: boolean;
    readonly isLookedUp: boolean;
    readonly linesRead?: number;
  }): void;
  /** Notes a new place. */
  keep(): void;
  /** The learner reads by scrolling; null at the current line. */
  scrolledTo(place: ScrolledPlace | null): void;
  /** The learner may have gone on with the article on another machine. */
  follow(): Promise<void>;
}

export function createPlaceKeeper({
  reader,
  isJumping,
  isBusy,
  stored,
  save,
}: {
  readonly reader: Pick<ArticleReader, 'get' | 'linesRead' | 'scrolledTo' | 'goTo'>;
  /** What is current says nothing of how far the learner has come. */
  readonly isJumping: () => boolean;
  /** It is read aloud, or practised with. */
  readonly isBusy: () => boolean;
  /** What the host keeps of an article; null for what stays on this machine. */
  readonly stored: (doc: ArticleDoc) => Promise<StoredItem | null>;
  readonly save: (doc: ArticleDoc, linesRead: number) => Promise<void>;
}): PlaceKeeper {
  /** How many lines were read when that was noted last. */
  let noted = 0;
  /** Who only scrolls until then looks around; who goes to another line reads. */
  let looksUntil = 0;
  /** Where the learner has scrolled to, and from when on that is their place. */
  let look: { readonly line: number; readonly since: number; readonly from: number } | null = null;
  /** How many lines were read, as the host was told or told itself. */
  let known = 0;
  /** How far another machine has come meanwhile. Only what lies beyond is kept. */
  let readElsewhere = 0;
  let touchedAt = 0;

  function keep() {
    const doc = reader.get();
    // Who has seen a summary has not begun to read its article.
    if (!doc || doc.summary || isJumping()) return;
    const read = reader.linesRead();
    if (read === noted) return;
    if (read === look?.line && Date.now() < look.from) return;
    if (read < readElsewhere) return;
    readElsewhere = 0;
    touchedAt = Date.now();
    known = read;
    noted = read;
    looksUntil = 0;
    look = null;
    save(doc, read).catch((error) => console.warn('[Tessaline] 读到哪里没记上：', error));
  }

  return {
    begin(opened) {
      noted = opened.isGlance ? reader.linesRead() : 0;
      // Something new is often opened only to see what it is about.
      const newUntil = noted === 1 ? Date.now() + READ_FAR_AFTER_MS : 0;
      looksUntil = opened.isLookedUp ? Number.POSITIVE_INFINITY : newUntil;
      look = null;
      known = opened.linesRead ?? 0;
      readElsewhere = 0;
      touchedAt = Date.now();
    },
    keep,
    scrolledTo(place) {
      touchedAt = Date.now();
      keep(); // it tells whether the learner still looks around
      reader.scrolledTo(place);
      const line = reader.linesRead();
      const isNear = (other: number) => Math.abs(line - other) <= FAR_LINES;
      const since = look && isNear(look.line) ? look.since : Date.now();
      const from = since + (isNear(noted) ? READ_AFTER_MS : READ_FAR_AFTER_MS);
      look = { line, since, from: Math.max(from, looksUntil) };
    },
    async follow() {
      const doc = reader.get();
      const before = known;
      const item = doc && !doc.summary ? await stored(doc) : null;
      if (!item || reader.get() !== doc || known !== before || item.positionSec === known) return;
      known = item.positionSec;
      readElsewhere = known;
      const read = resumePosition(known, item.durationSec);
      const isHere = isBusy() || looksUntil > Date.now() || Date.now() - touchedAt < AWAY_AFTER_MS;
      if (read <= 0 || isHere) return;
      reader.goTo(read - 1);
      noted = reader.linesRead();
      readElsewhere = 0;
      look = null;
    },
  };
}
