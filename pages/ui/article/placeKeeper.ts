import type { ArticleDoc, ArticleReader, ScrolledPlace } from './aloud/articleReader';

/** Lines that are in sight for so long are read, and not only passed. */
const READ_MS = 2000;
/** Who scrolls further than so many lines may only look something up, until they stay there. */
const [FAR, STAY_MS] = [30, 20_000];

/** Notes where the learner reads, to go on there the next time. */
export interface PlaceKeeper {
  /**
   * An article or a chapter has been opened. At a glance, its first place is none to note; of what is
   * looked up, only a line that the learner goes to.
   */
  begin(opened: { readonly isGlance: boolean; readonly isLookedUp: boolean }): void;
  /** Notes a new place. */
  keep(): void;
  /** The learner reads by scrolling; null at the current line. */
  scrolledTo(place: ScrolledPlace | null): void;
}

export function createPlaceKeeper({
  reader,
  isJumping,
  save,
}: {
  readonly reader: Pick<ArticleReader, 'get' | 'linesRead' | 'scrolledTo'>;
  /** What is current says nothing of how far the learner has come. */
  readonly isJumping: () => boolean;
  readonly save: (doc: ArticleDoc, linesRead: number) => Promise<void>;
}): PlaceKeeper {
  /** How many lines were read when that was noted last. */
  let noted = 0;
  /** Who only scrolls until then looks around; who goes to another line reads. */
  let looksUntil = 0;
  /** Where the learner has scrolled to, and from when on that is their place. */
  let look: { readonly line: number; readonly since: number; readonly from: number } | null = null;

  function keep() {
    const doc = reader.get();
    // Who has seen a summary has not begun to read its article.
    if (!doc || doc.summary || isJumping()) return;
    const read = reader.linesRead();
    if (read === noted) return;
    if (read === look?.line && Date.now() < look.from) return;
    noted = read;
    looksUntil = 0;
    look = null;
    save(doc, read).catch((error) => console.warn('[Tessaline] 读到哪里没记上：', error));
  }

  return {
    begin(opened) {
      noted = opened.isGlance ? reader.linesRead() : 0;
      // Something new is often opened only to see what it is about.
      const newUntil = noted === 1 ? Date.now() + STAY_MS : 0;
      looksUntil = opened.isLookedUp ? Number.POSITIVE_INFINITY : newUntil;
      look = null;
    },
    keep,
    scrolledTo(place) {
      keep(); // it tells whether the learner still looks around
      reader.scrolledTo(place);
      const line = reader.linesRead();
      const isNear = (other: number) => Math.abs(line - other) <= FAR;
      const since = look && isNear(look.line) ? look.since : Date.now();
      const from = since + (isNear(noted) ? READ_MS : STAY_MS);
      look = { line, since, from: Math.max(from, looksUntil) };
    },
  };
}
