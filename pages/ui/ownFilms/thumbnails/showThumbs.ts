import type { Bridge } from '../../../../src/bridge/channels';
import type { LibraryShow } from '../../../../src/local/films';
import { captureInTurn } from './captureFrame';

const WIDTH = 400;

type Pictured = Pick<LibraryShow, 'first' | 'mtime'>;

/** Pictures of shows that bring none: a frame of their first film, kept by the host. */
export interface ShowThumbs {
  /** What is known without asking. */
  known(show: Pictured): string | undefined;
  /** Null where there is no picture. The signal takes the wish back while it waits for its turn. */
  find(show: Pictured, signal: AbortSignal): Promise<string | null>;
  /** The picture could not be shown. */
  drop(show: Pictured): void;
}

interface Wish {
  wanted: number;
  readonly end: AbortController;
  readonly thumb: Promise<string | null>;
}

/** A show that changes gets a new picture. */
const keyOf = ({ first, mtime }: Pictured) => `${first}|${mtime}`;

export function createShowThumbs(
  filmRecords: Pick<Bridge['library'], 'thumbGet' | 'thumbPut'>,
  mediaUrl: Bridge['fs']['mediaUrl'],
  capture: typeof captureInTurn = captureInTurn,
): ShowThumbs {
  const thumbs = new Map<string, string>();
  const failed = new Set<string>();
  const kept = new Set<string>();
  /** What the host keeps of these cannot be shown. */
  const broken = new Set<string>();
  const wishes = new Map<string, Wish>();

  async function urlOf(path: string): Promise<string> {
    const found = await mediaUrl(path);
    if (!found.ok) throw new Error(found.error);
    return found.value;
  }

  async function make(key: string, first: string, signal: AbortSignal): Promise<string | null> {
    try {
      const saved = broken.has(key) ? null : await filmRecords.thumbGet(key);
      if (saved !== null) {
        kept.add(key);
        thumbs.set(key, saved);
        return saved;
      }
      const thumb = await capture(() => urlOf(first), WIDTH, signal);
      thumbs.set(key, thumb);
      if (!kept.has(key)) {
        kept.add(key);
        filmRecords.thumbPut(key, thumb).catch(() => kept.delete(key));
      }
      return thumb;
    } catch (error) {
      if (signal.aborted) return null;
      failed.add(key);
      console.warn('[Tessaline] 取缩略图失败：', error);
      return null;
    } finally {
      if (wishes.get(key)?.end.signal === signal) wishes.delete(key);
    }
  }

  return {
    known: (show) => thumbs.get(keyOf(show)),
    async find(show, signal) {
      const key = keyOf(show);
      if (thumbs.has(key) || failed.has(key)) return thumbs.get(key) ?? null;
      let wish = wishes.get(key);
      if (!wish) {
        const end = new AbortController();
        wish = { wanted: 0, end, thumb: make(key, show.first, end.signal) };
        wishes.set(key, wish);
      }
      const own = wish;
      own.wanted += 1;
      signal.addEventListener('abort', () => {
        own.wanted -= 1;
        if (own.wanted > 0) return;
        own.end.abort();
        if (wishes.get(key) === own) wishes.delete(key);
      });
      return own.thumb;
    },
    drop(show) {
      const key = keyOf(show);
      thumbs.delete(key);
      if (kept.delete(key)) broken.add(key);
    },
  };
}
