import type { Cue } from '../../../../src/core/cue';
import { PODCAST_PLACE_SAVED_EVERY_SEC } from '../../../../src/core/placeSavedEvery';
import { fromRefTime, toRefTime } from '../../../../src/core/referenceTime';
import { isElsewhere, positionElsewhere, resumePosition } from '../../../../src/core/whereToGoOn';
import type { ReaderItem } from '../../../../src/reader/records';
import { isSameItem } from '../../../../src/reader/sameEpisode';
import { createNewest } from '../../../../src/state/newest';
import { createObservable, type Observable } from '../../../../src/state/observable';
import { volumeStore } from '../../stores/volume';
import { findPreparedCopy, loadCues, type PlayerHost } from './preparedCopy';

/** What the player needs of an episode; a stored item has all of it. */
export interface PlayedItem
  extends Pick<ReaderItem, 'key' | 'audioUrl' | 'positionSec' | 'durationSec' | 'title'>,
    Pick<ReaderItem, 'sourceTitle' | 'imageUrl' | 'sourceImage'> {
  /** Of a book that is read aloud: no subscription has it. */
  readonly bookId?: string;
}

export interface PlayerStatus {
  readonly item: PlayedItem | null;
  readonly playing: boolean;
  /** It is loading. */
  readonly waiting: boolean;
  readonly failed: boolean;
  /** Seconds; null while nobody knows. */
  readonly duration: number | null;
}

/** The next item after one that has ended, if any. */
export type NextOf = (item: PlayedItem) => PlayedItem | null;

/**
 * Plays episodes outside the study page, whichever screen began them. Positions are kept in the
 * time of the standard recording, so that they fit every copy.
 */
export interface PodcastPlayer {
  readonly audio: HTMLAudioElement;
  readonly status: Observable<PlayerStatus>;
  /** Seconds into the file that plays. Apart from the rest, since it changes all the time. */
  readonly time: Observable<number>;
  /** An item that is open already just goes on. */
  play(item: PlayedItem, nextOf?: NextOf): void;
  toggle(): void;
  pause(): void;
  seek(seconds: number): void;
  close(): void;
  /** The open item may go by another key now; the keys are given by the old ones. */
  rename(newKeys: ReadonlyMap<string, string>): void;
  /** Tells when an item has ended and nothing follows by itself. Returns its undo. */
  onEnd(listener: () => void): () => void;
}

interface PodcastPlayerDeps {
  readonly host: PlayerHost;
  readonly audio: HTMLAudioElement;
  /** Hears when the page is hidden or left. */
  readonly page: Pick<Document, 'addEventListener' | 'hidden'> & {
    readonly defaultView: Pick<Window, 'addEventListener'> | null;
  };
  readonly now?: () => number;
}

/** Whatever is nearer to the saved position is the same. */
const LEAST_STEP = 0.1;
/** So long after its start, an item may still be moved to where its times were corrected to. */
const RETIME_WINDOW_MS = 20_000;
const LEAST_SHIFT = 1;

const IDLE: PlayerStatus = {
  item: null,
  playing: false,
  waiting: false,
  failed: false,
  duration: null,
};

/** Where an item was begun: in the standard recording and in the file, in seconds. */
interface Start {
  readonly standard: number;
  readonly local: number;
  readonly atMs: number;
}

export function createPodcastPlayer({
  host,
  audio,
  page,
  now = Date.now,
}: PodcastPlayerDeps): PodcastPlayer {
  const status = createObservable(IDLE);
  const time = createObservable(0);
  const endListeners = new Set<() => void>();
  let cues: readonly Cue[] = [];
  let start: Start | null = null;
  let savedTime = 0;
  /** The same in the standard recording, as it was told to the host or by it. */
  let savedPlace = 0;
  /** How far another machine has come meanwhile, while this one plays. Only what lies beyond is kept. */
  let heardElsewhere = 0;
  const openings = createNewest();
  let nextOf: NextOf | undefined;
  /** It was paused before its sound was found. */
  let isHeld = false;
  /** It comes from the address in the feed. */
  let isStreamed = false;

  const toStandard = (seconds: number) => toRefTime(cues, seconds * 1000) / 1000;
  const toLocal = (seconds: number) => fromRefTime(cues, seconds * 1000) / 1000;
  const isOpening = () => {
    const { item, failed } = status.get();
    return item !== null && !failed && !audio.hasAttribute('src');
  };
  const lengthOf = () => (Number.isFinite(audio.duration) ? audio.duration : null);

  function savePosition() {
    const { item } = status.get();
    if (!item || !audio.hasAttribute('src') || !(audio.currentTime > 0)) return;
    // Where it stands still, another machine may have gone on since.
    if (Math.abs(audio.currentTime - savedTime) < LEAST_STEP) return;
    const place = toStandard(audio.currentTime);
    if (place < heardElsewhere) return;
    heardElsewhere = 0;
    savedTime = audio.currentTime;
    savedPlace = place;
    const length = lengthOf();
    const total = length === null ? item.durationSec : toStandard(length);
    host.reader
      .savePosition(item.key, savedPlace, total)
      .catch((error) => console.warn('[Tessaline] 听到哪没记上：', error));
  }

  async function resume() {
    const isNewest = openings.join();
    try {
      await audio.play();
    } catch (error) {
      if (!isNewest()) return;
      console.warn('[Tessaline] 放不起来：', error);
      status.patch({ waiting: false });
    }
  }

  function silence() {
    cues = [];
    start = null;
    audio.pause();
    audio.removeAttribute('src');
    // Without this, the element would keep what it has loaded.
    audio.load();
  }

  function begin(standard: number, url: string | null, itsCues: readonly Cue[]) {
    if (!url) {
      status.patch({ waiting: false, failed: true });
      return;
    }
    cues = itsCues;
    const local = toLocal(standard);
    audio.src = url;
    audio.currentTime = local;
    savedTime = local;
    start = standard > 0 ? { standard, local, atMs: now() } : null;
    time.set(local);
    if (isHeld) status.patch({ waiting: false });
    else void resume();
  }

  /** `from` is a time of the standard recording. */
  async function open(item: PlayedItem, from = resumePosition(item.positionSec, item.durationSec)) {
    savePosition();
    const isNewest = openings.begin();
    isHeld = false;
    silence();
    time.set(from);
    status.set({ ...IDLE, item, waiting: true, duration: item.durationSec });
    const [copy, stored] = await Promise.all([
      findPreparedCopy(host, item.key).catch((error) => {
        console.warn('[Tessaline] 本机那份音频没准备成，改成在线放：', error);
        return null;
      }),
      host.reader.item(item.key).catch(() => null),
    ]);
    if (!isNewest()) return;
    savedPlace = stored?.positionSec ?? from;
    heardElsewhere = 0;
    isStreamed = copy === null;
    // The learner may have gone elsewhere meanwhile.
    begin(time.get(), copy?.url ?? item.audioUrl, copy?.cues ?? []);
  }

  /** Without a connection, what was downloaded can still be heard. */
  async function playDownloaded({ key }: PlayedItem) {
    const isNewest = openings.join();
    isStreamed = false;
    status.patch({ playing: false, waiting: true });
    const copy = await findPreparedCopy(host, key, true).catch(() => null);
    if (isNewest()) begin(time.get(), copy?.url ?? null, copy?.cues ?? []);
  }

  /** The subtitles of a prepared copy were fitted to its sound after it had begun. */
  async function retime(path: string) {
    const isNewest = openings.join();
    const fitted = await loadCues(host.fs, path);
    if (!isNewest() || fitted.length === 0) return;
    cues = fitted;
    if (!start || now() - start.atMs > RETIME_WINDOW_MS) return;
    const local = toLocal(start.standard);
    const shift = local - start.local;
    start = { ...start, local };
    if (Math.abs(shift) > LEAST_SHIFT) {
      audio.currentTime = Math.max(0, audio.currentTime + shift);
    }
  }

  /** The learner may have gone on with the item on another machine. */
  async function followPlace() {
    const { item } = status.get();
    if (!item || !audio.hasAttribute('src')) return;
    const isNewest = openings.join();
    const noted = savedPlace;
    const stored = await host.reader.item(item.key);
    if (stored && isNewest() && !isSameItem(stored, item)) {
      // Its key stands for another item by now, whose place this isn't.
      heardElsewhere = Number.POSITIVE_INFINITY;
      return;
    }
    if (!stored || !isNewest() || savedPlace !== noted || !audio.hasAttribute('src')) return;
    const { positionSec } = stored;
    if (!isElsewhere(positionSec, noted) || positionSec === heardElsewhere) return;
    if (!audio.paused) {
      heardElsewhere = positionSec;
      return;
    }
    const place = positionElsewhere(stored, noted);
    if (place === null) return;
    savedPlace = place;
    savedTime = toLocal(place);
    audio.currentTime = savedTime;
    time.set(savedTime);
  }

  function end() {
    savePosition();
    const { item } = status.get();
    status.patch({ playing: false, waiting: false });
    const next = item && nextOf?.(item);
    if (next) void open(next);
    else for (const listener of [...endListeners]) listener();
  }

  const followers: Readonly<Record<string, () => void>> = {
    timeupdate() {
      if (!audio.hasAttribute('src')) return;
      time.set(audio.currentTime);
      if (Math.abs(audio.currentTime - savedTime) >= PODCAST_PLACE_SAVED_EVERY_SEC) savePosition();
    },
    durationchange: () => status.patch({ duration: lengthOf() ?? status.get().duration }),
    playing: () => status.patch({ playing: true, waiting: false, failed: false }),
    waiting: () => status.patch({ waiting: true }),
    pause() {
      // Else it is news of the item before.
      if (!audio.hasAttribute('src')) return;
      status.patch({ playing: false, waiting: false });
      savePosition();
    },
    error() {
      const { item } = status.get();
      if (item && isStreamed) void playDownloaded(item);
      else if (item) status.patch({ failed: true, playing: false, waiting: false });
    },
    ended: end,
  };
  volumeStore.bind(audio);
  for (const [event, follow] of Object.entries(followers)) audio.addEventListener(event, follow);
  host.reader.onSubtitle(({ key, path }) => {
    if (key !== status.get().item?.key || cues.length === 0) return;
    retime(path).catch((error) => console.warn('[Tessaline] 新的时间没读到：', error));
  });
  host.reader.onChanged(() => {
    followPlace().catch((error) => console.warn('[Tessaline] 别处听到哪没读到：', error));
  });
  page.addEventListener('visibilitychange', () => page.hidden && savePosition());
  for (const event of ['pagehide', 'beforeunload']) {
    page.defaultView?.addEventListener(event, savePosition);
  }

  function pause() {
    isHeld = true;
    audio.pause();
    // Its event comes later: a study that takes over has read the place by then.
    savePosition();
    if (isOpening()) status.patch({ waiting: false });
  }

  function goOn() {
    isHeld = false;
    const { item, failed } = status.get();
    if (isOpening()) status.patch({ waiting: true });
    // What has failed is loaded anew, from where it stopped.
    else if (item && failed) void open(item, toStandard(time.get()));
    else void resume();
  }

  return {
    audio,
    status: { get: status.get, subscribe: status.subscribe },
    time: { get: time.get, subscribe: time.subscribe },
    play(item, next) {
      nextOf = next;
      const opened = status.get().item;
      if (opened && isSameItem(opened, item)) goOn();
      else void open(item);
    },
    toggle() {
      // What fails while it plays doesn't count as paused.
      const isPlaying = !audio.paused && !status.get().failed;
      if (isOpening() ? !isHeld : isPlaying) pause();
      else goOn();
    },
    pause,
    seek(seconds) {
      if (isOpening()) {
        time.set(Math.max(0, Math.min(seconds, status.get().duration ?? seconds)));
        return;
      }
      audio.currentTime = Math.max(0, Math.min(seconds, lengthOf() ?? seconds));
      time.set(audio.currentTime);
    },
    close() {
      savePosition();
      openings.drop();
      silence();
      time.set(0);
      status.set(IDLE);
    },
    rename(newKeys) {
      const { item } = status.get();
      const key = item ? newKeys.get(item.key) : undefined;
      if (item && key !== undefined) status.patch({ item: { ...item, key } });
    },
    onEnd(listener) {
      endListeners.add(listener);
      return () => endListeners.delete(listener);
    },
  };
}
