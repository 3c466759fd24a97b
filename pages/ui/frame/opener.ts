import type { ReferenceTime } from '../../../src/core/times';
import { savedLineSourceUrl } from '../../../src/saved';
import type { StudyTab } from '../stores/study';

/**
 * Everything that can be opened, by its kind. A room with another kind adds it in a file of its
 * own, as with the routes.
 */
export interface Places {
  /** A film or a recording of this machine, by the id of its episode. */
  film: { readonly id: string; readonly title?: string };
  /** Films, folders and subtitles by their paths. */
  files: {
    readonly paths: readonly string[];
    /** Goes on to the study of a film that was not open before. */
    readonly isForStudy: boolean;
  };
  /** An episode of a subscription, by the key of its item. */
  episode: { readonly key: string; readonly tab?: StudyTab };
  article: { readonly key: string };
  /** A chapter of a book, by its item key. */
  chapter: { readonly key: string };
  /** A book that was opened before, by its id. */
  book: { readonly id: string };
  /** A video of the video site, by its address. The item is the one that it belongs to, if any. */
  video: { readonly url: string; readonly itemKey?: string };
}
export type PlaceKind = keyof Places;
export type Place = { [Kind in PlaceKind]: { readonly kind: Kind } & Places[Kind] }[PlaceKind];

/** Where in it. What has neither goes on where it was left. */
export interface Spot {
  readonly ms?: ReferenceTime;
  /** Index of the line. Texts go by it, recordings by the time. */
  readonly line?: number;
  /** What it said when it was saved: texts may have changed since. */
  readonly text?: string;
  /** What that line is written in, where it is known: its episode is then studied in it. */
  readonly lang?: string;
  /** The learner listens: texts are read aloud from there. */
  readonly isHeard?: boolean;
}

/**
 * Opens one kind of places and goes to its page. Answers what to tell the learner where that can't
 * be done; an empty text where the page tells it. The signal ends when something else is opened
 * meanwhile.
 */
export type OpenPlace<Kind extends PlaceKind> = (
  place: Places[Kind],
  spot: Spot,
  signal: AbortSignal,
) => Promise<string | null>;
export type PlaceOpeners = { readonly [Kind in PlaceKind]?: OpenPlace<Kind> };

/** A line that was saved somewhere. */
export interface LinePlace extends Spot {
  readonly platform: string;
  readonly episodeId: string;
  /** The episode's. Another machine may know it under another id. */
  readonly title?: string;
}

export interface Opener {
  /** Answers whether it was opened. If not, the learner knows why, or else `tell` does. */
  open(place: Place, spot?: Spot, tell?: (problem: string) => void): Promise<boolean>;
  /** Whether a room opens this kind: what leads to others isn't offered. */
  canOpen(kind: PlaceKind): boolean;
  /** Opens the episode that the line belongs to. Answers false where it isn't shown here. */
  openLine(line: LinePlace): boolean;
}

const ARTICLE = /^article:(.+)$/s;
const CHAPTER = /^book:.+:\d+$/s;

/** Where a saved line belongs. */
export function placeOfLine({ platform, episodeId, title, ms = 0 }: LinePlace): Place | null {
  if (platform === 'youtube') {
    return { kind: 'video', url: savedLineSourceUrl(platform, episodeId, ms) };
  }
  if (platform !== 'local') return null;
  const key = ARTICLE.exec(episodeId)?.[1];
  if (key === undefined) return { kind: 'film', id: episodeId, title };
  return { kind: CHAPTER.test(key) ? 'chapter' : 'article', key };
}

export function createOpener({
  tell,
}: {
  readonly tell: (text: string) => void;
}): Opener & { add(openers: PlaceOpeners): void } {
  const openers: { [Kind in PlaceKind]?: OpenPlace<Kind> } = {};
  let newest = new AbortController();

  async function open<Kind extends PlaceKind>(
    kind: Kind,
    place: Places[Kind],
    spot: Spot,
    tellWhy: (problem: string) => void,
  ): Promise<boolean> {
    newest.abort();
    newest = new AbortController();
    const { signal } = newest;
    const openIt = openers[kind];
    if (!openIt) throw new Error(`Nothing opens "${kind}"`);
    let problem: string | null;
    try {
      problem = await openIt(place, spot, signal);
    } catch (error) {
      console.warn(`[Tessaline] 没打开（${kind}）：`, error);
      problem = '没能打开，再试一次';
    }
    if (problem && !signal.aborted) tellWhy(problem);
    return problem === null;
  }

  const opener: Opener = {
    open: ({ kind, ...place }, spot = {}, tellWhy = tell) =>
      open(kind, place as Places[typeof kind], spot, tellWhy),
    canOpen: (kind) => openers[kind] !== undefined,
    openLine(saved) {
      const place = placeOfLine(saved);
      if (!place || !opener.canOpen(place.kind)) return false;
      const { ms, line, text, lang } = saved;
      void opener.open(place, { ms, line, text, lang });
      return true;
    },
  };
  return { ...opener, add: (more) => void Object.assign(openers, more) };
}
