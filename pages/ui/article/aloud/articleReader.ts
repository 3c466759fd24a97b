import { cutLine } from '../../../../src/core/cutLines';
import type { Episode } from '../../../../src/core/episode';
import type { ArticleImage, ArticleReply } from '../../../../src/reader/records';
import { createObservable, type Observable } from '../../../../src/state/observable';
import type { PlayedMedia } from '../../kit';
import { createStudyFeed, type LineSpeaker, type SourceAdapter } from '../../session';
import { ClockMedia } from './clockMedia';
import { createReadAloud } from './readAloud';
import { timeLines } from './timedLines';

/** An article, a summary or a chapter that is opened to read. */
export interface ArticleDoc {
  /** Of an item, or of a book's chapter. */
  readonly key: string;
  readonly title: string;
  /** The site, the show or the book. */
  readonly source: string;
  readonly by?: string;
  /** Its page on the web. */
  readonly link: string | null;
  /** One sentence each. */
  readonly lines: readonly string[];
  /** The line to begin at. */
  readonly startLine: number;
  /** Its date and length, one text each. */
  readonly when?: readonly string[];
  readonly images?: readonly ArticleImage[];
  readonly cover?: string | null;
  /** There is nothing but a summary. */
  readonly summary?: boolean;
  /** What kept its whole text away, where that is known. */
  readonly why?: ArticleReply['why'];
}

/** Where the learner is who reads by scrolling, away from the current line. */
export interface ScrolledPlace {
  /** The first in sight. */
  readonly line: number;
  /** All has been read. */
  readonly isEnd: boolean;
}

/** Reads one article at a time, as a player plays an episode. */
export interface ArticleReader extends Observable<ArticleDoc | null> {
  /** What the study page controls. */
  readonly video: PlayedMedia;
  /** There is a voice for the language. */
  canRead(): boolean;
  episodeId(): string | null;
  open(doc: ArticleDoc): void;
  /** How long the last line took to say, as a part of the time that it has. */
  pace(): number;
  /** Counted from 1, with the one that is being read. */
  linesRead(): number;
  /** There it goes on; null at the current line. */
  scrolledTo(place: ScrolledPlace | null): void;
  goTo(line: number): void;
  close(): void;
  /** Hands the article to a study session. */
  createAdapter(): SourceAdapter;
}

interface Opened {
  readonly doc: ArticleDoc;
  readonly episode: Episode;
}

export function createArticleReader({
  speaker,
  studyLang,
  clock = () => performance.now(),
}: {
  readonly speaker: LineSpeaker;
  /** The id of the language in force. */
  readonly studyLang: () => string;
  readonly clock?: () => number;
}): ArticleReader {
  const player = createReadAloud({
    speaker,
    clock,
    onChange: (event) => video.dispatchEvent(new Event(event)),
  });
  const video = new ClockMedia({
    ...player,
    start() {
      goToSight();
      player.start();
    },
    // The arrow keys step from where the learner is.
    seek(ms) {
      const before = player.now();
      goToSight();
      player.seek(ms - before + player.now());
    },
  });
  const doc = createObservable<ArticleDoc | null>(null);
  let opened: Opened | null = null;
  /** Counts until the learner goes to another line, or has it read aloud. */
  let scrolled: (ScrolledPlace & { readonly from: number }) | null = null;
  const feed = createStudyFeed({ ...player, goToSight });

  const cues = () => opened?.episode.primary.cues ?? [];
  const scrolledPlace = (): ScrolledPlace | null =>
    scrolled?.from === player.now() && player.paused() ? scrolled : null;

  function goTo(line: number) {
    const cue = cues()[line];
    if (cue) player.seek(cue.begin);
    scrolled = null;
  }
  function goToSight() {
    goTo(scrolledPlace()?.line ?? -1);
  }

  return {
    get: doc.get,
    subscribe: doc.subscribe,
    video,
    canRead: speaker.canSpeak,
    pace: player.pace,
    episodeId: () => opened?.episode.id ?? null,

    open(next) {
      const { key, title, source: label, startLine } = next;
      const lines = next.lines.map(cutLine);
      const timed = timeLines(lines);
      const episode: Episode = {
        platform: 'local',
        id: `article:${key}`,
        title,
        secondary: null,
        primary: { lang: studyLang(), label, kind: 'manual', cues: timed },
      };
      const start = timed[Math.min(Math.max(0, startLine), timed.length - 1)];
      player.load(timed, start?.begin ?? 0);
      opened = { doc: { ...next, lines }, episode };
      scrolled = null;
      feed.tell().clear();
      feed.tell().episode(episode);
      doc.set(opened.doc);
    },

    linesRead() {
      const place = scrolledPlace();
      if (place) return place.isEnd ? cues().length : place.line + 1;
      const now = player.now();
      const index = cues().findIndex(({ end }) => end > now);
      return index < 0 ? cues().length : index + 1;
    },

    scrolledTo(place) {
      scrolled = place && { ...place, from: player.now() };
    },
    goTo,

    close() {
      player.load([], 0);
      opened = null;
      feed.tell().clear();
      doc.set(null);
    },

    createAdapter() {
      const handOver = () => {
        if (opened) feed.tell().episode(opened.episode);
      };
      return feed.createAdapter({ onStart: handOver, onReload: handOver });
    },
  };
}
